#pragma once

#include "framework/core/waits/AwaitedCallbacks.h"
#include "platform/data/JsonNode.h"

#include <string>
#include <vector>

namespace game
{
namespace ServerStatics
{
struct Tutorial;
}

// Which tutorials the player has been through: the user flag TUTORIAL_CLEAR. What the server has not
// confirmed of that, and of their rewards, is kept on the device and sent again at each arrival in the lobby,
// and while he is there. It pays a reward once.
class TutorialProgress
{
public:
    void Init(); // Reads them from the model.
    void Clear() { *this = {}; }

    // Ids above 1000 are never stored: they are done with once the player is past their stage.
    bool IsClear(int id) const;
    // Whether all tutorials are clear for which the row counts.
    bool IsDone(const ServerStatics::Tutorial& row) const;
    void Set(int id, bool isClear); // Nothing is sent.
    std::string ToText() const;     // "3,208"

    void Complete(const ServerStatics::Tutorial& row);
    void SendWhatWaits(AwaitedCallbacks answers = {});
    bool HasWaiting() const { return !_rewards.empty() || _isFlagNew; }

    // The versus lesson that he has just finished, until it is stamped; -1 for none.
    int royalTutoClear = -1;

private:
    void ReadWaiting();
    void KeepWaiting() const;
    void RewardCame(int id);
    void SendVersusReward(int id, AwaitedCallbacks& answers);
    void SendBatch(AwaitedCallbacks& answers);

    std::vector<int> _clearList; // Kept in the order in which they ended.
    std::vector<int> _rewards;   // Tutorials whose reward the server has yet to confirm.
    bool _isFlagNew = false;
};
}
