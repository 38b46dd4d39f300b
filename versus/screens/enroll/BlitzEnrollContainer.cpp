/*
 * Fills the seats of the waiting room from a list of user ids and gives bots a name and a picture
 * on the way. The seats are made once in OnCreated and stay; UpdateView then matches the user at
 * index i with seat i and empties the seats beyond the list. A bot's profile is first added to
 * BlitzManager, and the seat reads it from there like anybody's. Targets go round the same way: a
 * tap is passed to BlitzManager, and its event marks the seats.
 */
#include "versus/screens/enroll/BlitzEnrollContainer.h"

#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/Random.h"
#include "realtime/channel/WebsocketClient.h"
#include "server/statics/Statics.h"
#include "versus/match/BlitzManager.h"
#include "versus/match/PlayersOwn.h"
#include "versus/match/rules/BlitzConfig.h"
#include "versus/screens/enroll/BlitzEnrollItem.h"
#include "versus/screens/enroll/PopupBlitzReadyEmoji.h"

#include <numeric>

namespace game
{
FIELDS(BlitzEnrollContainer, _seat)

namespace
{
constexpr int COLUMNS = 4;

bool IsBot(const std::string& id)
{
    // A bot's id ends in '@' and one more character. "bot_12@3" has 8 characters with the '@' at
    // 6, so it is one, and NameBot reads the 3 as its level.
    return id.starts_with("bot_") && id.find('@') == id.size() - 2;
}
}

void BlitzEnrollContainer::OnCreated()
{
    for (int seat = 0; seat < BlitzConfig::MAX_PLAYER; ++seat)
    {
        auto* item = _seat.Instantiate(&GetObject()).Get<BlitzEnrollItem>();
        item->OnSelectAttackTarget = [](const std::string& id) { BlitzManager::Instance().TapTarget(id); };
        item->SetDefault();
        enrolledItems.emplace_back(item);
    }
}

void BlitzEnrollContainer::OnFirstFrame()
{
    BlitzManager::Instance().TargetChangeEvent().Subscribe(*this,
                                                           [this](const BlitzTargets::TargetSet& targets)
                                                           {
                                                               // Goes over all seats and not just the targets, so
                                                               // that those no longer in the set lose their mark.
                                                               for (const auto& item : enrolledItems)
                                                                   item->SetAttackTarget(
                                                                       targets.contains(item->PlayerId()));
                                                           });
}

void BlitzEnrollContainer::UpdateView(const std::vector<std::string>& userIds)
{
    // Ids beyond the last seat are only logged; the loop below runs over the seats and never
    // reaches them.
    if (userIds.size() > enrolledItems.size())
        platform::Log::Error(platform::Format(
            "BlitzEnrollContainer:UpdateView() -> inUserListCount: {0}, enrolledItemsCount: {1}",
            userIds.size(), enrolledItems.size()));
    // At least one entry, or the modulo below would divide by zero when there are no profiles.
    std::vector<int64_t> numbers(std::max<size_t>(Statics::Instance().ai_profile.Count(), 1));
    std::iota(numbers.begin(), numbers.end(), 0);
    platform::Random::ForLooks().Shuffle(numbers);

    for (size_t i = 0; i < enrolledItems.size(); ++i)
    {
        BlitzEnrollItem& item = *enrolledItems[i];
        if (i >= userIds.size())
        {
            item.SetDefault();
            continue;
        }
        const std::string& id = userIds[i];
        // Comes before the look-up, which is to find the profile that NameBot adds.
        if (IsBot(id))
            NameBot(id, numbers[i % numbers.size()]);
        if (const ProfileData* profile = BlitzManager::Instance().TryGetProfileData(id))
            item.SetPlayer(*profile);
    }
}

// A bot of a server's room looks the same to all, by the time at which it came. No two of a room are alike,
// and none has the player's name, while there are enough to choose from.
void BlitzEnrollContainer::NameBot(const std::string& id, int64_t number)
{
    const auto count = static_cast<int64_t>(Statics::Instance().ai_profile.Count());
    if (count == 0)
        return; // It keeps the name that it came with.
    const auto* member = WebsocketClient::Instance().TryGetSocketUserData(id);
    // With 50 profiles, a bot that came online at 1003 starts its search at 3. Without channel
    // data the shuffled number serves instead.
    number = TakeBotProfile(id, (member ? member->online_at : number) % count, count);
    const auto [name, imageUrl] = BlitzStatic::Instance().GetRoyalBotProfile(number);
    const int level = id.back() - '0';
    BlitzManager::Instance().AddProfileData(id, name, imageUrl, MatchValues::RoyalAILevelToGrade(level),
                                            member ? member->online_at : 0);
}

// It keeps the one that it has, also when it moves to another seat.
int64_t BlitzEnrollContainer::TakeBotProfile(const std::string& id, int64_t number, int64_t count)
{
    // Captures number by reference, so each step of the search below tests the new value.
    const auto isTaken = [&, own = PlayersOwnName()]
    {
        return std::ranges::any_of(_botProfiles, [&](const auto& entry) { return entry.second == number; }) ||
               BlitzStatic::Instance().GetRoyalBotProfile(number).name == own;
    };
    // Must come before the search, in which the bot's own entry would count as taken.
    if (const auto known = _botProfiles.find(id); known != _botProfiles.end())
        return known->second;
    // Steps on and wraps round: of 5 profiles with 3 and 4 taken, a start at 3 goes to 4 and then
    // to 0. If all are taken, it is back at its start after count steps and shares that profile.
    for (int64_t tries = 0; tries < count && isTaken(); ++tries)
        number = (number + 1) % count;
    return _botProfiles[id] = number;
}

void BlitzEnrollContainer::ShowEmoji(const std::string& userId, const std::string& emojiName)
{
    const auto item =
        std::ranges::find_if(enrolledItems, [&](const auto& each) { return each->PlayerId() == userId; });
    if (item != enrolledItems.end())
        (*item)->Emoji().Show(emojiName);
}

// A wave from the first corner to the last.
platform::Routine BlitzEnrollContainer::Co_StartAnimation()
{
    constexpr float STEP = 0.05f;
    const int rows = BlitzConfig::MAX_PLAYER / COLUMNS;
    // Five rows of four make 8 diagonals, 0 to 7. Seat 6 lies in row 1, column 2, so it comes up
    // at step 3, about 0.15 seconds after the first.
    for (int diagonal = 0; diagonal < rows + COLUMNS - 1; ++diagonal)
    {
        for (int seat = 0; seat < std::ssize(enrolledItems); ++seat)
            if (seat / COLUMNS + seat % COLUMNS == diagonal)
                enrolledItems[seat]->PlayAnimationCreate();
        co_await platform::Seconds(STEP);
    }
}
}
