// The popups of a match, as it asks for them.
#include "assets/sound/SoundManager.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "versus/hud/news/PopupIGBBlitzCount.h"
#include "versus/match/BlitzManager.h"
#include "versus/ports/MatchScreensPort.h"
#include "versus/screens/PopupBlitzReady.h"
#include "versus/screens/PopupIGBlitzPause.h"
#include "versus/screens/rank/PopupBlitzRank.h"

namespace game
{
namespace
{
// Holds a reference to each popup only while it stands: the created callback sets it, the closed
// callback clears it. Calls about the room or the ranking that come at another time find no
// reference and do nothing.
class PopupsOfMatch final : public MatchScreensPort
{
public:
    // ---- The waiting room
    void OpenRoom() override
    {
        PopupManager::Instance().Show<PopupBlitzReady>(
            [this](PopupBlitzReady& popup) { _room = &popup; },
            [this](const HashtablePtr&) { _room = nullptr; },
            QELCommon::Hash(PopupBlitzReady::KEY_ROYAL_TYPE, BlitzManager::Instance().RoyalType()));
        // Fills the room with those who are already there, without waiting for the next change.
        // Until the popup has been created, this does nothing.
        ShowMembers();
    }
    void CloseRoom() override
    {
        // The reference goes first, so IsRoomOpen already answers no while the popup is closing.
        if (const auto room = std::exchange(_room, nullptr))
            room->Close();
    }
    bool IsRoomOpen() const override { return _room.Get() != nullptr; }
    void ShowMembers() override
    {
        if (_room)
            _room->UpdatePlayer();
    }
    void ShowSecondsLeft(int64_t seconds) override
    {
        if (_room)
            _room->UpdateLeftTime(seconds);
    }
    void ShowEmoji(const std::string& userId, const std::string& emojiName) override
    {
        if (_room)
            _room->ShowEmoji(userId, emojiName);
    }

    // ---- The end
    void ShowTimeOver(std::function<void()> closed) override
    {
        // A countdown that ends later would take along whatever stands above it.
        if (auto* countdown = PopupManager::Instance().GetPopup<PopupIGBBlitzCount>())
            countdown->CloseNow();
        const auto created = [this](PopupIGBlitzPause& popup)
        {
            _timeOver = &popup;
            SoundManager::Instance().Play("sfx_royal_time_zero");
        };
        PopupManager::Instance().Show<PopupIGBlitzPause>(created,
                                                         [this, closed](const HashtablePtr&)
                                                         {
                                                             // Cleared before closed() runs, so whatever that
                                                             // starts no longer finds the banner open.
                                                             _timeOver = nullptr;
                                                             closed();
                                                         });
    }
    void OpenRanking(std::function<void(bool playsAgain)> closed) override
    {
        // The rows are filled as soon as the popup exists, so a game that is already decided shows
        // its result without another call.
        const auto created = [this](PopupBlitzRank& popup)
        {
            _ranking = &popup;
            ShowPlaces();
        };
        PopupManager::Instance().Show<PopupBlitzRank>(
            created,
            [this, closed](const HashtablePtr& result)
            {
                _ranking = nullptr;
                // The popup leaves KEY_QUICK_START among its parameters before it closes; true
                // means that he wants another match.
                closed(result->IsTrue(PopupBlitzRank::KEY_QUICK_START));
            });
    }
    // The banner and the ranking both count as the result, whichever of them stands.
    bool IsResultOpen() const override { return _timeOver || _ranking; }
    void ShowPlaces() override
    {
        if (!_ranking)
            return;
        // An end timestamp means that the game is decided. The same flag picks how the rows are
        // filled and which call follows, so the two agree.
        const bool isDecided = BlitzManager::Instance().BlitzEndTimestamp().has_value();
        _ranking->ResetScrollView(isDecided);
        if (isDecided)
            _ranking->CompleteRanking();
        else
            _ranking->UpdateRanking();
    }

private:
    platform::Ref<PopupBlitzReady> _room;
    platform::Ref<PopupIGBlitzPause> _timeOver;
    platform::Ref<PopupBlitzRank> _ranking;
};
}

ANSWERS(MatchScreensPort, PopupsOfMatch)
}
