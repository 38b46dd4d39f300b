#pragma once

#include "framework/core/behaviours/QelUI.h"

#include <cstdint>
#include <string>
#include <vector>

namespace game
{
class BlitzMarqueeTextView;

// Short news that cross the top bar one after the other.
class IGBlitzMarqueeText final : public QelUI
{
public:
    // The further down, the more urgent.
    enum class Type : uint8_t
    {
        NONE,
        TEST,
        RANKING, // The player's own place.
        ATTACK,  // Who attacks him.
        KO,      // Who is out. The value is his place.
    };
    struct Data
    {
        Type type = Type::NONE;
        std::string id; // The player whom it is about.
        int value = 0;
        double time = 0; // When it happened.
    };

    // More urgent news end that of the player's place. Nothing shows during a lesson.
    void CreateMarquee(Type type, const std::string& userId, int value = 0);
    void Clear();

    void OnDisabled() override { Clear(); }

private:
    void DropRanking();
    platform::Routine CO_ShowMarquee(std::vector<Data> news);
    BlitzMarqueeTextView& GetMarqueeObject();

    std::vector<Data> _messages; // Those that wait for their turn.
    bool _isShowing = false;
    platform::Ref<BlitzMarqueeTextView> _current;
};
}
