#pragma once

#include "framework/core/behaviours/ClassNames.h"
#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/device/Log.h"
#include "platform/scene/World.h"

namespace game
{
// A behaviour of which there is one: that in the scene, or one made when it is first asked for. Once
// it has been destroyed there is none any more, so that nothing brings it back while the game ends.
//
//     class SessionManager : public Singleton<SessionManager>
template <class T>
class Singleton : public QELBehaviour
{
public:
    static T* Instance()
    {
        State& state = Current();
        if (!state.instance && !state.applicationIsQuitting)
            state.instance = &FindOrCreate();
        return state.instance.Get();
    }

    void OnCreated() override { Current().applicationIsQuitting = false; }
    void OnDestroyed() override
    {
        Current().applicationIsQuitting = true;
        Current().instance = nullptr;
    }

private:
    // Belongs to the world: the next one begins afresh.
    struct State final : platform::FrameSystem
    {
        static constexpr platform::FramePhase PHASE = platform::FramePhase::END_OF_FRAME;
        void Run() override {}

        platform::Ref<T> instance;
        bool applicationIsQuitting = false;
    };
    static State& Current() { return platform::World::Current().System<State>(); }

    static T& FindOrCreate()
    {
        std::vector<T*> found;
        for (const platform::Object* root : platform::World::Current().Roots())
            std::ranges::copy(root->GetAllInChildren<T>(), std::back_inserter(found));
        if (found.empty())
            return Create();
        if (found.size() > 1)
            platform::Log::Error(
                "[Singleton] Something went really wrong  - there should never be more than 1 "
                "singleton! Reopening the scene might fix it.");
        else
            platform::Log::Info("[Singleton] Using instance already created: " +
                                found[0]->GetObject().Name());
        return *found[0];
    }
    static T& Create()
    {
        const std::string name = ShortClassName(typeid(T));
        platform::Object& object = platform::Object::Create("(singleton) " + name);
        object.KeepOnSceneLoad();
        platform::Log::Info("[Singleton] " + name + " was needed, so '" + object.Name() +
                            "' was created; it survives scene loads.");
        return object.Add<T>();
    }
};
}
