#include "engine/device/Workers.h"

#include <curl/curl.h>

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/core/Director.h"

namespace engine {
namespace {

struct Pool {
    static constexpr size_t most = 8;
    std::mutex mutex;
    std::condition_variable hasJobs, hasNews;
    struct Job {
        std::function<void()> run;
        bool aside;
    };
    std::deque<Job> jobs;
    std::vector<std::thread> threads;
    int atWork = 0, aside = 0;  // waiting jobs included
    bool news = false;
    std::atomic<bool> leaving = false;

    void run() {
        std::unique_lock lock(mutex);
        while (true) {
            hasJobs.wait(lock, [this] { return leaving || !jobs.empty(); });
            if (leaving) return;
            auto job = std::move(jobs.front());
            jobs.pop_front();
            lock.unlock();
            job.run();
            job.run = nullptr;
            lock.lock();
            --(job.aside ? aside : atWork);
        }
    }
    void add(Job job) {
        {
            const std::lock_guard lock(mutex);
            ++(job.aside ? aside : atWork);
            jobs.push_back(std::move(job));
            const auto count = static_cast<size_t>(atWork + aside);
            if (count > threads.size() && threads.size() < most) threads.emplace_back([this] { run(); });
        }
        hasJobs.notify_one();
    }
    void finish() {
        {
            const std::lock_guard lock(mutex);
            leaving = true;
        }
        hasJobs.notify_all();
        for (auto& thread : threads) thread.join();
    }
};

Pool* makePool() {
    // In this order, so that the jobs have ended before the libraries that they use.
    curl_global_init(CURL_GLOBAL_DEFAULT);
    static auto& pool = *new Pool;
    std::atexit([] { pool.finish(); });
    return &pool;
}

Pool& pool() {
    static Pool& pool = *makePool();
    return pool;
}

}  // namespace

void work(std::function<void()> job) {
    pool().add({std::move(job), false});
}

void workAside(std::function<void()> job) {
    pool().add({std::move(job), true});
}

bool leaving() {
    return pool().leaving;
}

int jobsAtWork() {
    const std::lock_guard lock(pool().mutex);
    return pool().atWork;
}

void waitForJobs(float seconds) {
    std::unique_lock lock(pool().mutex);
    if (pool().atWork == 0) return;
    pool().hasNews.wait_for(lock, std::chrono::duration<float>(seconds), [] { return pool().news; });
    pool().news = false;
}

void report(std::function<void()> function) {
    post(std::move(function));
    const std::lock_guard lock(pool().mutex);
    pool().news = true;
    pool().hasNews.notify_all();
}

}  // namespace engine
