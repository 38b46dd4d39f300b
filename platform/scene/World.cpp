/*
 * Runs the scene: Step drives one frame through fixed phases, and between them calls the
 * first-frame, frame and late-frame hooks of behaviours. Behaviours wait in _firstFrames and join
 * the callback lists when their first frame comes. Hooks and systems called here run guarded, so
 * what one throws is logged and the frame goes on. Scene changes and freeing are put off to the
 * end of Step, after the frame's hooks have returned. The constructor registers the one current
 * world, which other code reaches through Current until the destructor is done.
 */
#include "platform/scene/World.h"

#include "platform/data/Preferences.h"
#include "platform/scene/Global.h"
#include "platform/scene/Guard.h"
#include "platform/scene/SceneLoad.h"
#include "platform/time/MainThread.h"
#include "platform/time/MessageBus.h"
#include "platform/time/Routines.h"
#include "platform/time/Tasks.h"
#include "platform/time/Time.h"

#include <algorithm>
#include <stdexcept>

namespace platform
{
namespace
{
// Destructors that bring each other back can't hold up the end for longer.
constexpr int MOST_ENDING_ROUNDS = 8;
// Behaviours in a busy frame. The lists have room for them from the start and don't grow in play.
constexpr size_t BUSY_FRAME = 2048;

World* currentWorld = nullptr;

std::unordered_map<std::string, World::SceneBuilder>& SceneBuilders()
{
    static std::unordered_map<std::string, World::SceneBuilder> builders;
    return builders;
}
}

CallbackList::CallbackList(int32_t Behaviour::* place) : _place(place)
{
    _members.reserve(BUSY_FRAME);
}

// The behaviour holds its own index in the list, or a negative number outside it, so joining twice
// does nothing and leaving needs no search.
void CallbackList::Join(Behaviour& behaviour)
{
    if (behaviour.*_place >= 0)
        return;
    behaviour.*_place = static_cast<int32_t>(_members.size());
    _members.push_back(&behaviour);
}

void CallbackList::Leave(Behaviour& behaviour)
{
    if (behaviour.*_place < 0)
        return;
    // A gap instead of an erase keeps the other indexes valid, also for a ForEach that is under
    // way.
    _members[behaviour.*_place] = nullptr;
    behaviour.*_place = -1;
    _hasGaps = true;
}

template <class Call>
void CallbackList::ForEach(Call call)
{
    // Those that join during the round wait for the next one; reading by index stands a growing
    // list.
    const size_t count = _members.size();
    for (size_t i = 0; i < count; ++i)
    {
        if (_members[i])
            call(*_members[i]);
    }
    if (_hasGaps)
        Tidy();
}

void CallbackList::Tidy()
{
    std::erase(_members, nullptr);
    // Closing gaps moves members: of A, gap, C, the place of C goes from 2 to 1.
    for (size_t i = 0; i < _members.size(); ++i)
        _members[i]->*_place = static_cast<int32_t>(i);
    _hasGaps = false;
}

World& World::Current()
{
    if (!currentWorld)
        throw std::logic_error("there is no world yet");
    return *currentWorld;
}

World::World()
{
    if (currentWorld)
        throw std::logic_error("there is a world already");
    currentWorld = this;
    MainThread::Claim();
    Time::Reset();
    _firstFrames.reserve(BUSY_FRAME);
    _firstFramesNow.reserve(BUSY_FRAME);
    System<Tasks>();
    System<Routines>();
}

World::~World()
{
    // From here on RefreshActive lets no inactive root become active.
    _ending = true;
    int rounds = 0;
    do
        EndAll();
    while (!IsEmpty() && ++rounds < MOST_ENDING_ROUNDS);
    MainThread::DropPosted();
    // Cleared last, since Object::Destroy and others still ask for World::Current while things
    // end.
    currentWorld = nullptr;
}

// Each step finds all that it may need still there. What destructors make anew ends in the next round.
void World::EndAll()
{
    while (!_roots.empty())
        _roots.back()->Destroy();
    Tasks::AbandonAll();
    FreeEnded();
    SavePreferences();
    Globals::EndAll();
    _phases = {};
    // _systems is already empty while the old ones are destroyed, so one that a destructor adds
    // stays and makes IsEmpty call for another round.
    std::exchange(_systems, {}).clear();
}

bool World::IsEmpty() const
{
    return _roots.empty() && _destroyed.empty() && _systems.empty() && Globals::AreEnded();
}

void World::FreeEnded()
{
    System<Routines>().FreeStopped();
    Tasks::FreeAbandoned();
    FreeDestroyed();
    Tasks::FreeAbandoned(); // The destroyed objects held some more.
}

void World::SavePreferences()
{
    Guarded(*this, "SavePreferences", Preferences::SaveCurrent);
}

void World::Step(double seconds)
{
    Time::BeginFrame(seconds);
    RunPhase(FramePhase::INPUT);
    RunPhase(FramePhase::FOCUS);
    MainThread::RunPosted();
    RunPhase(FramePhase::ANSWERS);
    RunPhase(FramePhase::TASKS);
    RunFirstFrames();
    _frames.ForEach([](Behaviour& behaviour)
                    { Guarded(behaviour, "OnFrame", [&behaviour] { behaviour.OnFrame(); }); });
    RunPhase(FramePhase::ROUTINES);
    RunPhase(FramePhase::TWEENS);
    RunPhase(FramePhase::CLIPS);
    _lateFrames.ForEach([](Behaviour& behaviour)
                        { Guarded(behaviour, "OnLateFrame", [&behaviour] { behaviour.OnLateFrame(); }); });
    RunPhase(FramePhase::LAYOUT);
    RunPhase(FramePhase::DRAWING);
    System<Routines>().RunEndOfFrame();
    RunPhase(FramePhase::END_OF_FRAME);
    // Comes before FreeEnded, so that the objects of the old scene are freed in this same frame.
    if (!_nextScene.empty())
        ChangeScene();
    FreeEnded();
    RunPhase(FramePhase::DELETION);
}

void World::RunPhase(FramePhase phase)
{
    auto& systems = _phases[static_cast<size_t>(phase)];
    // The size is read anew each time, so a system that joins the phase meanwhile still runs in
    // it.
    for (size_t i = 0; i < systems.size(); ++i)
        Guarded(*systems[i], "Run", [&] { systems[i]->Run(); });
}

// A first frame may bring new behaviours, which then have theirs before this round of frames too.
void World::RunFirstFrames()
{
    while (!_firstFrames.empty())
    {
        // New entries land in the other list, which keeps this one steady during the loop;
        // swapping also keeps the room of both.
        _firstFramesNow.swap(_firstFrames);
        for (const Ref<Behaviour>& behaviour : _firstFramesNow)
        {
            if (!behaviour || !behaviour->IsActive() || behaviour->_hadFirstFrame)
                continue;
            // Marked before the hook, so one that throws isn't tried again. Joining now also
            // brings its OnFrame in this same Step.
            behaviour->_hadFirstFrame = true;
            JoinFrames(*behaviour);
            Guarded(*behaviour, "OnFirstFrame", [&] { behaviour->OnFirstFrame(); });
        }
        _firstFramesNow.clear();
    }
}

void World::JoinFrames(Behaviour& behaviour)
{
    if (behaviour._hooks->frame)
        _frames.Join(behaviour);
    if (behaviour._hooks->lateFrame)
        _lateFrames.Join(behaviour);
}

void World::LeaveFrames(Behaviour& behaviour)
{
    _frames.Leave(behaviour);
    _lateFrames.Leave(behaviour);
}

void World::DefineScene(std::string name, SceneBuilder builder)
{
    SceneBuilders()[std::move(name)] = std::move(builder);
}

void World::LoadScene(std::string name)
{
    if (!SceneBuilders().contains(name))
        throw std::invalid_argument("no scene is called " + name);
    // Only noted here; ChangeScene acts near the end of Step, and a later call in the same frame
    // replaces the name.
    _nextScene = std::move(name);
}

void World::ChangeScene()
{
    // Emptied before the builder runs, so a LoadScene from inside it counts for the next frame.
    _scene = std::exchange(_nextScene, {});
    // Gathered first, as Destroy edits _roots, and held as Refs, as one root's hooks may destroy
    // another.
    std::vector<Ref<Object>> leaving;
    for (Object* root : _roots)
    {
        if (!root->SurvivesSceneLoad())
            leaving.emplace_back(root);
    }
    for (const Ref<Object>& root : leaving)
    {
        if (root)
            root->Destroy();
    }
    Guarded(*this, "ChangeScene", [this] { SceneBuilders().at(_scene)(); });
    // Also sent when the builder has thrown, so a waiting LoadSceneAsync goes on either way.
    MessageBus::Send(SceneLoaded{_scene});
}

Object* World::Find(std::string_view path) const
{
    const size_t slash = path.find('/');
    for (Object* root : _roots)
    {
        if (root->Name() != path.substr(0, slash))
            continue;
        if (slash == path.npos)
            return root;
        if (Object* found = root->Find(path.substr(slash + 1)))
            return found;
    }
    return nullptr;
}

template <class Call>
void World::TellAll(const char* hook, Call call)
{
    // Only behaviours on active objects are gathered, and one that an earlier listener destroys is
    // skipped below.
    std::vector<Ref<Behaviour>> listeners;
    for (const Object* root : _roots)
    {
        for (Behaviour* behaviour : root->GetAllInChildren<Behaviour>())
        {
            if (behaviour->_hooks->app)
                listeners.emplace_back(behaviour);
        }
    }
    for (const Ref<Behaviour>& listener : listeners)
    {
        if (listener)
            Guarded(*listener, hook, [&] { call(*listener); });
    }
}

void World::SetFocus(bool focused)
{
    if (std::exchange(_focused, focused) != focused)
        TellAll("OnFocus", [focused](Behaviour& behaviour) { behaviour.OnFocus(focused); });
}

void World::SetPaused(bool paused)
{
    if (std::exchange(_paused, paused) == paused)
        return;
    TellAll("OnPause", [paused](Behaviour& behaviour) { behaviour.OnPause(paused); });
    SavePreferences();
}

void World::Quit()
{
    if (std::exchange(_quit, true))
        return;
    TellAll("OnQuit", [](Behaviour& behaviour) { behaviour.OnQuit(); });
    SavePreferences();
}

void World::FreeDestroyed()
{
    while (!_destroyed.empty() || !_removed.empty())
    {
        // Destructors may destroy or remove more, which lands in the emptied lists and is freed in
        // the next round.
        const auto objects = std::exchange(_destroyed, {});
        const auto behaviours = std::exchange(_removed, {});
        for (Behaviour* behaviour : behaviours)
            delete behaviour;
        for (Object* object : objects)
            delete object;
    }
}
}
