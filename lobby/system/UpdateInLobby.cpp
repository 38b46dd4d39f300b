// A player who has just cleared the last stage that he can play is told why there is no next one.
#include "puzzle/model/state/IGDataResult.h"
#include "server/statics/story/Episode.h"
#include "shell/due/Due.h"

namespace game
{
namespace
{
class NoNextStage final : public Due
{
    bool IsDue() const override
    {
        return IGData::Result::ResultType == "clear" && ServerStatics::Episode::NeedsUpdate();
    }
    Routine Co_Show() override
    {
        ServerStatics::Episode::CheckUpdate();
        co_return;
    }
};

IS_DUE(NoNextStage, {.page = EPageType::HOME, .order = 10})
}
}
