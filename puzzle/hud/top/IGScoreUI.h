#pragma once

#include "puzzle/hud/DifficultySkin.h"
#include "puzzle/hud/IGBaseUI.h"

#include <array>

namespace game
{
struct StageData;

// The score counts up in about ten frames, fills a gauge and lights its three stars.
class IGScoreUI final : public IGBaseUI
{
public:
    static constexpr IGBaseUIAttribute ATTRIBUTE{"Prefab/InGame/UI/IGScoreUI"};
    static constexpr int STAR_COUNT = 3;

    struct Config
    {
        // The places of the stars on the gauge.
        static constexpr float GAUGE_RATIO_SECTION_1 = 0.5f;
        static constexpr float GAUGE_RATIO_SECTION_2 = 0.75f;
        static constexpr float GAUGE_RATIO_SECTION_3 = 1;
    };

    void Refresh(const StageData& stage);
    void Clear() override;
    void OnFrame() override;

    // The new total. A rise below ten isn't shown until the next one.
    void ChangedScore(int score);
    void SetText(std::string text);

    // ---- Given by the interface, not used by the game
    platform::Vec3 GetSectionPosition(int star) const; // A place in the world; the origin for no star.
    std::vector<int> GetAttaintSectionReward(int score) const; // The stars that the score reaches.

private:
    struct SectionData
    {
        int Score = 0;
        bool IsPlayedAnimation = false; // Lit in this game.
    };

    float GaugeFill() const;
    void LightNextStar();

    platform::Ref<platform::Label> _txtScore;
    platform::Ref<platform::Picture> _imgGauge;
    platform::Ref<platform::Picture> _imgCover;
    DifficultySkin _imgCovers;
    DifficultySkin _imgStarSections;
    std::array<platform::Ref<platform::Picture>, STAR_COUNT> _imgSections;
    std::array<platform::Ref<game::Effector>, STAR_COUNT> _sectionEffectors;
    std::array<platform::Ref<game::Effector>, STAR_COUNT> _sectionFxEffectors;

    std::array<SectionData, STAR_COUNT> _sections;
    int _diffScore = 0; // Added in each frame.
    int _prevScore = 0; // The score that is shown.
    int _currScore = 0;
};
}
