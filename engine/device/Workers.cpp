#include "engine/device/Workers.h"

#include <curl/curl.h>
#include <semaphore.h>

#include <algorithm>
#include <atomic>
#include <condition_variable>
#include <list>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/core/Director.h"

namespace engine {
namespace {

std::atomic<bool> isLeaving = false;

// Threads and the jobs that wait for them. Adding a job takes no lock: a worker that holds the lock may itself be
// waiting for a processor core, and the frame would wait with it. A condition variable can make the caller wait in
// the same way, so a semaphore wakes the workers.
class Pool {
public:
    explicit Pool(unsigned size) : size_(size) { sem_init(&waiting_, 0, 0); }

    void add(std::function<void()> function) {
        ++atWork_;
        std::call_once(started_, [this] {
            while (threads_.size() < size_) threads_.emplace_back([this] { run(); });
        });
        auto* const job = new Job{std::move(function), handed_};
        while (!handed_.compare_exchange_weak(job->before, job)) continue;
        sem_post(&waiting_);
    }
    int atWork() const { return atWork_; }
    void finish() {
        isLeaving = true;
        for (size_t i = 0; i < threads_.size(); ++i) sem_post(&waiting_);
        for (auto& thread : threads_) thread.join();
    }

private:
    struct Job {
        std::function<void()> run;
        Job* before;
    };

    std::function<void()> take() {
        const std::lock_guard lock(mutex_);
        if (taken_.empty()) {
            for (Job* job = handed_.exchange(nullptr); job;) {
                taken_.push_front(std::move(job->run));
                delete std::exchange(job, job->before);
            }
        }
        auto oldest = std::move(taken_.front());
        taken_.pop_front();
        return oldest;
    }
    void run() {
        while (true) {
            while (sem_wait(&waiting_)) continue;  // repeated when a signal has interrupted it
            if (isLeaving) return;
            take()();
            --atWork_;
        }
    }

    const unsigned size_;
    std::once_flag started_;
    sem_t waiting_;                           // counts the jobs that nobody has begun
    std::atomic<Job*> handed_ = nullptr;      // the newest; each job points to the one before it
    std::mutex mutex_;                        // held by a worker while it takes a job
    std::list<std::function<void()>> taken_;  // jobs taken over from `handed_`, the oldest first
    std::atomic<int> atWork_ = 0;             // waiting jobs included
    std::vector<std::thread> threads_;
};

Pool& pool() {
    static Pool& pool = *[] {
        // The libraries are opened before `atexit` is called. So at the program's end the jobs finish before the
        // libraries that they use are closed.
        curl_global_init(CURL_GLOBAL_DEFAULT);
        static auto* const made = new Pool(8);
        std::atexit([] { made->finish(); });
        return made;
    }();
    return pool;
}

// The threads for what a frame needs soon, such as pictures. They are apart from the others, so that no such job
// waits behind a transfer.
Pool& poolAside() {
    static Pool& pool = *[] {
        static auto* const made = new Pool(std::clamp(std::thread::hardware_concurrency(), 3u, 5u) - 1);
        std::atexit([] { made->finish(); });
        return made;
    }();
    return pool;
}

struct News {
    std::mutex mutex;
    std::condition_variable came;
    bool isThere = false;
};

News& news() {
    static auto& news = *new News;
    return news;
}

}  // namespace

void work(std::function<void()> job) {
    pool().add(std::move(job));
}

void workAside(std::function<void()> job) {
    poolAside().add(std::move(job));
}

void waitForWorkAside() {
    while (poolAside().atWork() > 0) std::this_thread::sleep_for(std::chrono::microseconds(100));
}

bool leaving() {
    return isLeaving;
}

void waitForJobs(float seconds) {
    if (pool().atWork() == 0) return;
    std::unique_lock lock(news().mutex);
    news().came.wait_for(lock, std::chrono::duration<float>(seconds), [] { return news().isThere; });
    news().isThere = false;
}

void report(std::function<void()> function) {
    post(std::move(function));
    const std::lock_guard lock(news().mutex);
    news().isThere = true;
    news().came.notify_all();
}

}  // namespace engine
