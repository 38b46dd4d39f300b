#include "versus/match/BlitzManager.h"

namespace game
{
void BlitzManager::ChangeAttackPoint(float delta) {}
void BlitzManager::UseAttackPoint() {}
float BlitzManager::GetAttackPoint(EBlitzQuickTarget mode) const
{
    return 1;
}
void BlitzManager::sendAddTimeMessage(int64_t milliseconds) {}
void BlitzManager::RoyalAttack(int index, int blockType) {}
void BlitzManager::SendAttackMessage(const std::string& targetId, int blockType, bool isCounter, int count) {}
void BlitzManager::sendBombExplosionMessage(int blockType, const std::string& attackerId, bool isCounter) {}
void BlitzManager::SendCreateSpecialBlockMessage(int blockType) {}
void BlitzManager::SendEmojiMessage(const std::string& emojiName) {}
void BlitzManager::SendLoadingCompleteMessage() {}
void BlitzManager::OnBattle(const std::string& topic, const WSBattleData& action) {}
}
