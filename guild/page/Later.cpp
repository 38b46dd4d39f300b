// What the page asks of others and they have not built yet: each goes as it is.
#include "guild/chat/FamilyChatManager.h"
#include "guild/model/FamilyHelper.h"
#include "guild/model/FamilyInfoUtil.h"

namespace game
{
void FamilyInfoUtil::ForgetLastBatch() {}
void FamilyInfoUtil::RequestFamilyInfoBatch(const FamilyInfo& family, const Callback& callback)
{
    callback(false);
}
int FamilyHelper::GetRewardMessageCnt(const std::vector<std::shared_ptr<ChatMessageModel>>& messages)
{
    return 0;
}
std::string FamilyChatManager::FamilyTopic()
{
    return {};
}
std::vector<FamilyChatManager::Line> FamilyChatManager::ChatMessages() const
{
    return {};
}
}
