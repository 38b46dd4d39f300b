/*
 * Gives tests of downloads and bundles a content server, a cache folder, helpers that run frames
 * until something has happened, and a way to make writing fail as on a full disk. The server's
 * address goes into the systems table, where the game looks for it. A test sets the answers with
 * Serve, which also empties the list of requests, and can then compare Ranges and the cached files
 * with what it expects.
 */
#pragma once

#include "assets/bundles/AssetBundleManager.h"
#include "native/MorvelantNativeExtension.h"
#include "platform/bundle/Zip.h"
#include "platform/device/NetworkState.h"
#include "platform/net/LocalServer.h"
#include "platform/net/Url.h"
#include "tests/platform/FreshStart.h"
#include "tests/platform/StepUntil.h"
#include "tests/server/FillTable.h"

#include <gmock/gmock.h>

#include <csignal>
#include <mutex>
#include <random>

#include <sys/resource.h>

// For as long as it lives no file grows beyond that size.
class FullDisk
{
public:
    explicit FullDisk(rlim_t bytes)
    {
        // A write beyond the limit raises SIGXFSZ, which would end the process. Ignored, it lets
        // the write fail with an error instead. It stays ignored afterwards.
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &_before);
        // Only the soft limit is lowered, since a process without privileges couldn't raise the
        // hard one again. The limit holds for the whole process.
        const rlimit limit{bytes, _before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &limit);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &_before); }

private:
    rlimit _before{};
};

// A new phone, and a content server on this machine whose answers the test decides.
class ContentTest : public FreshStart
{
protected:
    using Response = platform::LocalServer::Response;
    using Texts = std::vector<std::string>;
    // `number` counts the requests from 0.
    using Answer = std::function<Response(const std::string& path, int number)>;

    ContentTest()
    {
        platform::NetRules::SetDevelopment(true);
        platform::NetworkState::Use(network);
        game::MorvelantNativeExtension::Instance().Initialize({}, "Main", game::EPlatformType::Editor);
        platform::Files::MakeFolder(cache);
        _server.Route("/",
                      [this](const platform::LocalServer::Request& request)
                      {
                          // The lock is held while the answer is made, so an answer mustn't call
                          // Serve or Ranges, which would wait for the same lock. The size after
                          // adding, less 1, numbers the first request 0.
                          const std::lock_guard lock(_lock);
                          _ranges.push_back(request.headers.Get("Range"));
                          return _answer(request.path, static_cast<int>(_ranges.size()) - 1);
                      });
        UseOwnServer();
    }
    ~ContentTest() override { platform::NetRules::SetDevelopment(false); }

    void UseOwnServer() const
    {
        game::FillTable("systems", "{key: cdn_service_url, value: \"" + Url("") + "\"}");
    }
    std::string Url(std::string_view target) const { return _server.Url(target); }
    void Serve(Answer answer)
    {
        const std::lock_guard lock(_lock);
        _answer = std::move(answer);
        _ranges.clear();
    }
    void Serve(const Response& response)
    {
        Serve([response](const std::string&, int) { return response; });
    }
    Texts Ranges() // one for each request
    {
        const std::lock_guard lock(_lock);
        return _ranges;
    }
    static Response Cut(std::string body, size_t bytes)
    {
        Response response(std::move(body));
        response.breaksAfter = bytes;
        return response;
    }

    static std::string Noise(size_t size)
    {
        std::string bytes(size, '\0');
        // Seeded with the size, so equal sizes give equal bytes at every call. Noise hardly
        // compresses, so a bundle filled with it stays about as large as asked.
        std::ranges::generate(bytes, std::minstd_rand(size));
        return bytes;
    }
    // A bundle of about that size, whose text "name" is the given one.
    static std::string BundleOf(const std::string& name, size_t size = 0)
    {
        return platform::Zip::Pack({{"name.txt", name}, {"filling.page", Noise(size)}});
    }

    Texts Cached() const { return platform::Files::List(cache); }
    std::string Cached(const std::string& name) const
    {
        return platform::Files::Read(cache + '/' + name).value_or("none");
    }
    void Cache(const std::string& name, std::string_view bytes) const
    {
        platform::Files::Write(cache + '/' + name, bytes);
    }

    // Frames run until the condition holds.
    template <class Condition>
    bool RunUntil(Condition condition, double secondsOfAFrame = 1.0 / 60)
    {
        return StepUntil(condition, [&] { Frames(1, secondsOfAFrame); });
    }
    template <class T>
    T Await(platform::Task<T> task)
    {
        // False means that the waiting was given up, so a stuck task fails the test and doesn't
        // hang it. Result throws what the task itself has thrown.
        if (!RunUntil([&] { return task.IsDone(); }))
            throw std::logic_error("the task doesn't end");
        return task.Result();
    }

    const std::string cache = game::AssetBundleManager::GetFolderPath();
    const std::shared_ptr<platform::FixedNetworkState> network =
        std::make_shared<platform::FixedNetworkState>();

private:
    std::mutex _lock;
    Answer _answer = [](const std::string&, int) { return Response(404); };
    Texts _ranges;
    // Declared last and so destroyed first, while the lock, the answer and the list that its
    // handler uses still exist.
    platform::LocalServer _server;
};
