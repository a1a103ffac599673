/*
 * Runs the HTTP client and the package update against real httplib servers on loopback. The server
 * answers on threads of its own, while the test thread sends a request and then turns frames in
 * framesUntil until the callback has come, so nothing here waits without a bound. Web holds the
 * server and these helpers, and HttpsTransfers adds a certificate. Packages is fixture and
 * delegate in one: the downloader reports back into its list, which the tests compare with what
 * they expect.
 */
#include "engine/device/Http.h"

#include <gmock/gmock.h>
#include <httplib.h>

#include <cstdlib>
#include <filesystem>
#include <optional>
#include <thread>

#include "engine/core/Director.h"
#include "engine/device/Files.h"
#include "engine/device/Settings.h"
#include "engine/device/Workers.h"
#include "tests/support/Shell.h"
#include "tests/support/Zip.h"

using namespace engine;
using testing::ElementsAre;
using Error = PackageDownloaderDelegate::Error;

namespace {

// A web server on loopback, and a fresh folder.
template <class Server>
class Web : public testing::Test {
protected:
    // The arguments go straight to the server's constructor: none for plain HTTP, the paths of
    // certificate and key for HTTPS.
    template <class... Arguments>
    explicit Web(Arguments... arguments) : server(arguments...) {
        server.Post("/echo", [](const httplib::Request& request, httplib::Response& response) {
            response.set_content(request.body, "application/octet-stream");
        });
        // The port is bound before the thread starts, so the address is known at once, and the
        // system picks a free one.
        const int port = server.bind_to_any_port("127.0.0.1");
        address = "127.0.0.1:" + std::to_string(port);
        // listen_after_bind() blocks until stop(), hence the thread. The loop below holds the
        // constructor until the server runs.
        thread = std::thread([this] { server.listen_after_bind(); });
        while (!server.is_running()) std::this_thread::yield();
    }
    ~Web() override {
        // stop() lets the listening call return, and only then can join() end. A thread destroyed
        // without join() would terminate the program.
        server.stop();
        thread.join();
    }

    void serve(const std::string& path, const std::string& content) {
        server.Get(path, [content](const httplib::Request&, httplib::Response& response) {
            response.set_content(content, "text/plain");
        });
    }

    // Tests the condition before each round, so one that already holds costs no frame. After 300
    // rounds, which is 10 seconds of game time, it gives up and the check at the end fails the
    // test.
    static void framesUntil(const std::function<bool()>& done) {
        for (int i = 0; i < 300 && !done(); ++i) {
            waitForJobs(0.05f);
            Director::get().frame(1.f / 30);
        }
        EXPECT_TRUE(done());
    }

    // Overwrites the request's completed callback with one that refers to a local variable, so the
    // answer has to come within framesUntil, before this method returns.
    static HttpResponse answer(HttpRequest* request) {
        std::optional<HttpResponse> answer;
        request->completed = [&answer](const HttpResponse& response) { answer = response; };
        Http::get().send(request);
        framesUntil([&answer] { return answer.has_value(); });
        return *answer;
    }
    static HttpResponse fetch(const std::string& url) {
        HttpRequest* request = HttpRequest::create();
        request->url = url;
        return answer(request);
    }

    Server server;
    std::string address;
    std::thread thread;
};

using HttpTransfers = Web<httplib::Server>;

std::string temporaryFolder() {
    // mkdtemp writes the final name over the six X, so this must be a writable array and not a
    // pointer to a literal.
    char name[] = "/tmp/http-XXXXXX";
    return mkdtemp(name);
}

std::string makeCertificate() {
    static const std::string folder = temporaryFolder();
    const auto run =
        runInShell(folder,
                   "openssl req -x509 -newkey rsa:2048 -nodes -subj /CN=test -addext subjectAltName=IP:127.0.0.1"
                   " -keyout key.pem -out certificate.pem");
    EXPECT_EQ(run.code, 0) << run.said;
    return folder;
}

class HttpsTransfers : public Web<httplib::SSLServer> {
protected:
    // The folder is a parameter because the base is built before the member of that name: the
    // files must exist when Web constructs its server.
    explicit HttpsTransfers(const std::string& folder = makeCertificate())
        : Web((folder + "/certificate.pem").c_str(), (folder + "/key.pem").c_str()), folder(folder) {}
    ~HttpsTransfers() override {
        // Http::get() outlives the fixture, so the certificate trusted in one test must not stay
        // for the next.
        Http::get().trust("");
        std::filesystem::remove_all(folder);
    }
    std::string folder;
};

}  // namespace

TEST_F(HttpTransfers, SendsAndReceivesBinaryBodies) {
    HttpRequest* request = HttpRequest::create();
    request->method = HttpRequest::Method::post;
    request->url = "http://" + address + "/missing";
    // 8004 bytes with zeros and a byte that is not valid UTF-8: code that took the body for a C
    // string or for text would cut or change it.
    request->body = std::string(8000, '\0') + "end\xff";
    // Keeps the request alive after its first answer, so that it can be sent a second time.
    const Ref<HttpRequest> held = request;
    const HttpResponse refused = answer(request);
    EXPECT_FALSE(refused.success);
    EXPECT_EQ(refused.code, 404);

    request->url = "http://" + address + "/echo";  // the same request, sent again elsewhere
    const HttpResponse response = answer(request);
    EXPECT_TRUE(response.success);
    EXPECT_EQ(response.request, held);
    EXPECT_EQ(response.body, request->body);

    const std::string large(16'777'216, '\1');
    serve("/large", large);
    // Compared inside EXPECT_TRUE, since EXPECT_EQ would print 16 MiB of text on failure.
    EXPECT_TRUE(fetch("http://" + address + "/large").body == large);
}

TEST_F(HttpTransfers, RunsFourAtOnceAndHoldsTheirTargets) {
    // Counts arrivals and never falls. Each handler waits up to 5 seconds for the fourth. Were
    // only two transfers to run at once, the first two would give up with 503 and the next two get
    // 200, making 2 answers instead of 4.
    std::atomic<int> inside = 0;
    server.Get("/together", [&inside](const httplib::Request&, httplib::Response& response) {
        ++inside;
        for (int i = 0; i < 500 && inside < 4; ++i) std::this_thread::sleep_for(std::chrono::milliseconds(10));
        response.status = inside >= 4 ? 200 : 503;
    });
    static int answers = 0;
    struct Target : Object {
        bool init() { return true; }
        void answered(const HttpResponse& response) { answers += response.success; }
    };
    // With only a weak reference here, the callbacks of the requests alone keep the target alive.
    // That it is gone at the end shows that they let go of it.
    const Weak<Target> target = make<Target>();
    for (int i = 0; i < 4; ++i) {
        HttpRequest* request = HttpRequest::create();
        request->url = "http://" + address + "/together";
        request->completed = {target.get(), &Target::answered};
        Http::get().send(request);
    }
    framesUntil([] { return Http::get().running() == 0; });
    EXPECT_EQ(answers, 4);
    EXPECT_FALSE(target);
}

TEST_F(HttpTransfers, FailsWithAReason) {
    // Each of these fails without an answer from a server, yet completed must still run and bring
    // a reason.
    for (const std::string url : {"http://127.0.0.1:1/", "file:///etc/hostname", "no address", ""}) {
        const HttpResponse response = fetch(url);
        EXPECT_FALSE(response.success) << url;
        EXPECT_FALSE(response.error.empty()) << url;
        EXPECT_TRUE(response.body.empty()) << url;
    }
}

TEST_F(HttpTransfers, ReachThisMachineBesideAProxy) {
    serve("/", "hello");
    // Nothing is expected to listen on port 1, so a fetch sent through this proxy would fail. The
    // one to loopback succeeds only by going around it.
    for (const char* name : {"http_proxy", "ALL_PROXY"}) setenv(name, "http://127.0.0.1:1", true);
    EXPECT_EQ(fetch("http://" + address + "/").body, "hello");
    EXPECT_FALSE(fetch("http://town.invalid/").success);
    // The environment belongs to the whole process and would reach later tests.
    for (const char* name : {"http_proxy", "ALL_PROXY"}) unsetenv(name);
}

TEST_F(HttpTransfers, LeavesACircleOfRedirections) {
    server.Get("/circle",
               [](const httplib::Request&, httplib::Response& response) { response.set_redirect("/circle"); });
    const HttpResponse response = fetch("http://" + address + "/circle");
    EXPECT_FALSE(response.success);
    EXPECT_FALSE(response.error.empty());
}

TEST_F(HttpsTransfers, NeedATrustedCertificate) {
    serve("/", "hello");
    EXPECT_FALSE(fetch("https://" + address + "/").success);
    std::stringstream certificate;
    certificate << std::ifstream(folder + "/certificate.pem").rdbuf();
    // trust() takes the text of the certificate, not its path. The refused fetch has to come
    // before it.
    Http::get().trust(certificate.str());
    EXPECT_EQ(fetch("https://" + address + "/").body, "hello");
}

namespace {

class Packages : public HttpTransfers, public PackageDownloaderDelegate {
protected:
    Packages() {
        // The folder is both where packages are unpacked and the only search path, so tests can
        // read unpacked files by relative names.
        Files::get().setWritablePath(folder);
        Files::get().setSearchPaths({folder});
        Settings::get().forget();
        downloader = PackageDownloader::create(folder, this);
        downloader->setVersionFileUrl("http://" + address + "/version.txt");
        downloader->setPackageUrl("http://" + address + "/package.zip");
    }
    ~Packages() override { std::filesystem::remove_all(folder); }

    void update() {
        reports.clear();
        downloader->update();
        framesUntil([this] { return !reports.empty(); });
    }

    void onProgress(int percent) override { lastPercent = percent; }
    void onSuccess() override {
        reports.push_back("success");
        // goOn is cleared before the nested call, so exactly one more update starts, from within
        // the downloader's own callback.
        if (std::exchange(goOn, false)) downloader->update();
    }
    // In the tests below 1 stands for a failed download, 2 for nothing new and 3 for a package
    // that can't be unpacked.
    void onError(Error error) override { reports.push_back("error " + std::to_string(static_cast<int>(error))); }

    std::string folder = temporaryFolder();
    Ref<PackageDownloader> downloader;
    std::vector<std::string> reports;
    int lastPercent = -1;
    bool goOn = false;
};

}  // namespace

TEST_F(Packages, UnpackIntoTheStorageFolderAndStoreTheVersion) {
    serve("/version.txt", "13");
    serve("/package.zip", zipOf({{"Table/a.bin", "new"}, {"UI/deep/b.ccbi", "<layout/>"}}));
    Files::get().makeFolder(folder + "/Table");
    Files::get().write(folder + "/Table/a.bin", "old");
    goOn = true;
    update();
    framesUntil([this] { return reports.size() == 2; });
    EXPECT_THAT(reports, ElementsAre("success", "error 2"));  // the next update finds nothing new
    EXPECT_EQ(lastPercent, 100);
    EXPECT_EQ(Files::get().read("Table/a.bin"), "new");
    EXPECT_EQ(Files::get().read("UI/deep/b.ccbi"), "<layout/>");
    // Drops the settings held in memory, so the version has to come from storage.
    Settings::get().forget();
    EXPECT_EQ(Settings::get().getString("current-version-code"), "13");
}

TEST_F(Packages, ThatAreTooLargeOrTooSlowEnd) {
    serve("/version.txt", "13");
    // Even at deflate's best ratio, about 1032 to 1, a million bytes pack to more than 500.
    // Unpacked they exceed the second limit by a single byte.
    serve("/package.zip", zipOf({{"first", std::string(1'000'000, 'x')}}));
    downloader->setLimits({.bytes = 500});
    update();
    EXPECT_THAT(reports, ElementsAre("error 1"));
    downloader->setLimits({.unpackedBytes = 999'999});
    update();
    EXPECT_THAT(reports, ElementsAre("error 3"));
    server.Get("/slow", [](const httplib::Request&, httplib::Response& response) {
        // One byte every 100 milliseconds keeps the transfer moving, so only a limit on its whole
        // duration ends it, after about ten bytes. The provider itself would go on for some ten
        // seconds.
        response.set_chunked_content_provider("application/zip", [](size_t sent, httplib::DataSink& sink) {
            std::this_thread::sleep_for(std::chrono::milliseconds(100));
            if (sent > 100) sink.done();
            return sink.write("x", 1);
        });
    });
    downloader->setPackageUrl("http://" + address + "/slow");
    downloader->setLimits({.seconds = 1});
    update();
    EXPECT_THAT(reports, ElementsAre("error 1"));
    EXPECT_FALSE(Files::get().exists("first"));
}

TEST_F(Packages, ThatAreBadChangeNothing) {
    update();
    EXPECT_THAT(reports, ElementsAre("error 1"));  // no version file
    serve("/version.txt", "13");
    update();
    EXPECT_THAT(reports, ElementsAre("error 1"));  // no package

    std::string noise;
    for (int i = 0; i < 1000; ++i) noise += static_cast<char>(i * i % 251);
    std::string damaged = zipOf({{"first", "fine"}, {"second", noise}});
    // Flips one bit well past the small first entry, so that the archive begins with a file that
    // is fine. That file must not be left behind either.
    damaged[damaged.size() / 2] ^= 1;
    const std::string outside = zipOf({{"first", "fine"}, {"../outside", "x"}});
    for (const auto& bad : {damaged, outside, std::string("no zip at all")}) {
        // Each archive gets a path of its own, told apart by size, because httplib answers with
        // the first handler that matches a path.
        server.Get("/bad" + std::to_string(bad.size()),
                   [bad](const httplib::Request&, httplib::Response& response) {
                       response.set_content(bad, "application/zip");
                   });
        downloader->setPackageUrl("http://" + address + "/bad" + std::to_string(bad.size()));
        update();
        EXPECT_THAT(reports, ElementsAre("error 3"));
        EXPECT_FALSE(Files::get().exists("first"));
    }
    EXPECT_FALSE(std::filesystem::exists(folder + "/../outside"));
    EXPECT_EQ(Settings::get().getString("current-version-code"), "");
}
