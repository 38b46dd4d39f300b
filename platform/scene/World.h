#pragma once

#include "platform/scene/FrameSystem.h"
#include "platform/scene/Object.h"

#include <array>
#include <functional>
#include <memory>
#include <string>
#include <typeindex>
#include <unordered_map>
#include <vector>

namespace platform
{
// Behaviours to be called once a frame, in the order in which they became active. One that
// leaves is skipped at once; one that joins is called from the next round on.
class CallbackList
{
public:
    explicit CallbackList(int32_t Behaviour::* place);

    void Join(Behaviour& behaviour);
    void Leave(Behaviour& behaviour);
    template <class Call>
    void ForEach(Call call);

private:
    void Tidy();

    std::vector<Behaviour*> _members;
    int32_t Behaviour::* _place;
    bool _hasGaps = false;
};

// All that lives: the tree of objects and the systems that move it, frame by frame. There is one
// at a time; it runs without a window as well, as fast as it is stepped. With it end all objects,
// tasks, posted calls and globals (Global.h); objects made meanwhile never become active.
class World
{
public:
    static World& Current();

    World();
    ~World();
    World(const World&) = delete;
    World& operator=(const World&) = delete;

    // One frame, so many seconds after the last.
    void Step(double seconds = 1.0 / 60);

    // ---- Scenes
    using SceneBuilder = std::function<void()>;
    // Called at program start by whoever owns the scene.
    static void DefineScene(std::string name, SceneBuilder builder);
    // Loads it at the end of this frame: everything goes that doesn't survive scene loads, then the scene
    // is built. An unknown name is an error at once.
    void LoadScene(std::string name);
    const std::string& ActiveScene() const { return _scene; }
    // Names the scene without loading it, for tests and tools.
    void SetActiveScene(std::string name) { _scene = std::move(name); }

    // ---- Objects at the top of the tree
    const std::vector<Object*>& Roots() const { return _roots; }
    // Searches by slash path from the top, hidden ones too.
    Object* Find(std::string_view path) const;
    template <class T>
    T* FindBehaviour(bool hiddenToo = false) const
    {
        for (const Object* root : _roots)
        {
            if (T* found = root->GetInChildren<T>(hiddenToo))
                return found;
        }
        return nullptr;
    }

    // ---- The phone's side of the program
    void SetFocus(bool focused);
    void SetPaused(bool paused);
    bool HasFocus() const { return _focused; }
    // Tells every behaviour; the loop that steps the world ends after this frame.
    void Quit();
    bool HasQuit() const { return _quit; }

    // ---- Systems: made when first asked for
    template <class T>
    T& System();

private:
    friend class Object;
    friend class Behaviour;

    void JoinFrames(Behaviour& behaviour);
    void LeaveFrames(Behaviour& behaviour);
    void RunFirstFrames();
    void RunPhase(FramePhase phase);
    void ChangeScene();
    void FreeEnded();
    void FreeDestroyed();
    void SavePreferences();
    void EndAll();
    bool IsEmpty() const;
    template <class Call>
    void TellAll(const char* hook, Call call);

    std::vector<Object*> _roots;
    std::vector<Object*> _destroyed; // Whole trees, kept until the end of the frame.
    std::vector<Behaviour*> _removed;
    std::vector<Ref<Behaviour>> _firstFrames;
    std::vector<Ref<Behaviour>> _firstFramesNow;
    CallbackList _frames{&Behaviour::_framePlace};
    CallbackList _lateFrames{&Behaviour::_latePlace};

    std::unordered_map<std::type_index, std::unique_ptr<FrameSystem>> _systems;
    std::array<std::vector<FrameSystem*>, static_cast<size_t>(FramePhase::DELETION) + 1> _phases;

    std::string _scene;
    std::string _nextScene;
    bool _focused = true;
    bool _paused = false;
    bool _quit = false;
    bool _ending = false;
};

template <class T>
T& World::System()
{
    std::unique_ptr<FrameSystem>& system = _systems[typeid(T)];
    if (!system)
    {
        system = std::make_unique<T>();
        _phases[static_cast<size_t>(T::PHASE)].push_back(system.get());
    }
    return static_cast<T&>(*system);
}
}
