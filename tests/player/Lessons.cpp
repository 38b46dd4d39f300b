// How he takes tutorials.
#include "platform/motion/Skeleton.h"
#include "platform/scene/World.h"
#include "puzzle/model/EConfig.h"
#include "tests/player/Player.h"
#include "tests/player/Sight.h"

namespace player
{
using namespace platform;

namespace
{
constexpr double LONGEST_LESSON = 180; // seconds, for a patient reader
constexpr double GLANCE = 0.5;

// Where the hand leads to, from where it points.
Vec2 WayOf(std::string_view gesture)
{
    // A swipe is one tile long. An unlisted gesture gives no way at all, so the drag in
    // FollowGuide ends where it began.
    constexpr float CELL = game::EConfig::TileObject::WIDTH;
    if (gesture == "swipe_left")
        return {-CELL, 0};
    if (gesture == "swipe_right")
        return {CELL, 0};
    return gesture == "swipe_down" ? Vec2{0, -CELL} : Vec2{};
}
}

bool Player::SeesTutorial()
{
    // The manager alone proves nothing: a tutorial is on only while one of its children is active.
    const Object* tutorials = World::Current().Find("[SINGLETON]TutorialManager");
    return tutorials && std::ranges::any_of(tutorials->Children(), &Object::IsActive);
}

void Player::SkipTutorial()
{
    if (_isLearning || !SeesTutorial())
        return;
    if (const std::optional<Vec2> skip = PlaceOf("_btnSkip"))
        TapAt(*skip);
}

Player& Player::AwaitTutorial()
{
    // While this is set, SkipTutorial does nothing, so the awaited tutorial is still there at the
    // end. The old value comes back afterwards, so a caller that was learning already goes on
    // learning.
    const bool wasLearning = std::exchange(_isLearning, true);
    WaitUntil("a tutorial", SeesTutorial);
    _isLearning = wasLearning;
    return *this;
}

Player& Player::Learn()
{
    const bool wasLearning = std::exchange(_isLearning, true);
    // Counted in the machine's time, not the test's: with a glance of 0.5 s after each try, that
    // is about 360 tries at most.
    const double latest = _machine.Now() + LONGEST_LESSON;
    while (SeesTutorial())
    {
        if (_machine.Now() > latest)
            Fail("doesn't understand the tutorial");
        FollowGuide();
        Wait(GLANCE);
    }
    _isLearning = wasLearning;
    return *this;
}

void Player::PlayOn()
{
    if (SeesTutorial())
        FollowGuide();
    else if (!MakeMove(BoardSense::Aim::WIN))
        TapWayOn();
    Wait(GLANCE);
}

void Player::TapWayOn()
{
    // The order is the priority: the first widget that has a place is tapped, and the rest must
    // wait for the next call.
    constexpr std::string_view WAYS_ON[]{
        "BTN_Skip",     "BTN_Next",   "_btnStartDownload", "OBJ_Contents/BTN_Close",
        "BTN_Training", "BTN_OK",     "BTN_MainStart",     "BTN_NoAdStart",
        "BTN_exit",     "BTN_Normal", "BTN_Stage",         "PopupBlitzRank/BTN_Close"};
    for (const std::string_view widget : WAYS_ON)
    {
        if (const std::optional<Vec2> place = PlaceOf(widget))
            return void(TapAt(*place));
    }
    if (!Sight::TopPopup().empty() && !Sight::Controls().empty())
        PressBack();
}

void Player::FollowGuide()
{
    for (const char* wayOn : {"BTN_OK", "_btnTF", "_dimmedButton"})
    {
        if (const std::optional<Vec2> place = PlaceOf(wayOn))
            return void(TapAt(*place));
    }
    if (Sight::Find("_dimmed").empty()) // the guide has stepped aside, for him to try it himself
    {
        if (!MakeMove(BoardSense::Aim::WIN))
            TapWayOn();
        return;
    }
    // Only the first hand counts. Without one he does nothing, and the wait in Learn or PlayOn
    // gives the guide time to go on.
    const std::vector<Object*> hands = Sight::Find("_handAnimator");
    if (hands.empty())
        return;
    const Vec2 place = Sight::AreaOf(*hands.front()).Center();
    Drag(place, place + WayOf(hands.front()->Get<Skeleton>()->Playing()));
}
}
