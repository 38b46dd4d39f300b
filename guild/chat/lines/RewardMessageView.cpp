/*
 * Gives the lines that pay something their common way of being answered. ListenTo lets a press
 * through only if CheckResponsible agrees; Answer then asks the server, and on success takes the
 * rewards, lets them fly from the button and hands them to the subclass. The counts come from the
 * JSON in the line's content, but whether the player has answered comes from the server model's
 * history.
 */
#include "guild/chat/lines/RewardMessageView.h"

#include "guild/model/FamilyInfoUtil.h"
#include "guild/ports/GuildPagePort.h"
#include "platform/data/JsonNode.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/records/mail/AdventureMessage.h"
#include "server/records/mail/AdventureResponseHistory.h"
#include "shell/calls/CoverCall.h"
#include "shell/rewards/GrantedRewards.h"

namespace game
{
using platform::JsonNode;

FIELDS(RewardMessageView)

RewardMessageView::Answers RewardMessageView::CountAnswers() const
{
    // Content that doesn't parse is replaced by an empty node, so the two lookups below still have
    // something to read.
    const JsonNode content = JsonNode::TryParse(_model->content()).value_or(JsonNode());
    return {content["responses"].Int(), content["limit_res_cnt"].Int()};
}

bool RewardMessageView::IsAnswered() const
{
    return ServerModel::Instance().adventure_response_history_set().ContainsKey(_model->key());
}

void RewardMessageView::ListenTo(platform::Button& button, std::function<void()> pressed)
{
    // Of several quick presses only the first gets through, so a double tap doesn't ask the server
    // twice.
    button.Clicks().ThrottleFirst(1).Subscribe(*this,
                                               [this, pressed = std::move(pressed)](platform::Button*)
                                               {
                                                   if (CheckResponsible())
                                                       pressed();
                                               });
}

void RewardMessageView::Answer(const platform::Button& button, std::function<void(const Rewards&)> answered)
{
    // The position is taken at the press, because the list may have moved the button by the time
    // the server answers.
    const auto ended =
        [from = button.GetObject().WorldPosition(), answered = std::move(answered)](bool success)
    {
        if (!success)
            return;
        // Fetched once and used for both the flight and the callback, since a second call would
        // not bring the same rewards again.
        const Rewards rewards = TakeGranted();
        GuildPagePort::Current().FlyToCounters(rewards, from);
        answered(rewards);
    };
    FamilyInfoUtil::MessageResponse(*ServerModel::Instance().family_info(), _model->m_id(), _model->key(),
                                    CoverCall(*this, ended));
}
}
