/*
 * Lets a shown score run after the real one. ChangedScore sets the target and the step, then
 * OnFrame adds the step, redraws number and gauge and lights stars, until both scores are equal.
 * Refresh has to come first in each game, because it loads the scores that the stars need and
 * marks the stars as unlit.
 */
#include "puzzle/hud/top/IGScoreUI.h"

#include "framework/core/settings/EScene.h"
#include "framework/ui/effects/Effector.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/IGDataResult.h"
#include "server/statics/Statics.h"
#include "server/statics/stages/Stage.h"

namespace game
{
FIELDS(IGScoreUI, _txtScore, _imgGauge, _imgCover, _imgCovers, _imgStarSections, _imgSections,
       _sectionEffectors, _sectionFxEffectors)

// Players see the gauge alone; the number is for those who design stages.
void IGScoreUI::Refresh(const StageData& stage)
{
    _txtScore->GetObject().SetActive(EScene::IsIGMTScene());
    SetText("0");
    const auto row =
        ServerStatics::StageExtension::GetStageByGroupId(Statics::Instance().stage, stage.StageNum);
    // Without a row the gauge, the skins and the star scores stay as they were.
    if (!row)
        return;

    Clear();
    _imgGauge->SetFillAmount(0);
    // Replacing whole entries also resets IsPlayedAnimation, so each star can light again.
    _sections = {{{row->score_1}, {row->score_2}, {row->score_3}}};
    ApplySkin(*_imgCover, _imgCovers);
    for (int star = 0; star < STAR_COUNT; ++star)
    {
        _sectionEffectors[star]->Rebind();
        _sectionFxEffectors[star]->Rebind();
        ApplySkin(*_imgSections[star], _imgStarSections);
    }
}

void IGScoreUI::Clear()
{
    IGBaseUI::Clear();
    // Both are zeroed together, so OnFrame sees no difference and stays idle until the next
    // change.
    _prevScore = _currScore = 0;
}

void IGScoreUI::ChangedScore(int score)
{
    constexpr int STEPS = 10;
    _currScore = score;
    // Whole division: from 0 to 1,234 the step is 123, ten frames reach 1,230 and the eleventh is
    // cut to 1,234. A change during the count takes a new step from the score then shown.
    _diffScore = (score - _prevScore) / STEPS;
}

void IGScoreUI::SetText(std::string text)
{
    _txtScore->text = std::move(text);
}

void IGScoreUI::OnFrame()
{
    if (_prevScore == _currScore)
        return;
    // The cut at the target also means that a lower total is shown at once, not counted down.
    _prevScore = std::min(_prevScore + _diffScore, _currScore);
    SetText(std::to_string(_prevScore));
    // The target may lie far beyond the present stretch. With stars at 1,000, 2,000 and 3,000, a
    // shown 100 and a target of 3,000, GaugeFill gives 1.5.
    _imgGauge->SetFillAmount(std::clamp(GaugeFill(), 0.0f, 1.0f));
    LightNextStar();
}

// The gauge runs ahead of the number: it shows the target, on the scale of the stretch that the number is in.
float IGScoreUI::GaugeFill() const
{
    constexpr std::array MARKS{0.0f, Config::GAUGE_RATIO_SECTION_1, Config::GAUGE_RATIO_SECTION_2,
                               Config::GAUGE_RATIO_SECTION_3};
    int from = 0;
    for (int star = 0; star < STAR_COUNT; ++star)
    {
        const int to = _sections[star].Score;
        // With the same stars, a shown 1,200 and a target of 1,500 lie halfway from 1,000 to
        // 2,000, so the fill is halfway from 0.5 to 0.75, or 0.625. The shown score is at least
        // `from` and below `to` here, so the divisor can't be zero.
        if (_prevScore < to)
            return std::lerp(MARKS[star], MARKS[star + 1],
                             static_cast<float>(_currScore - from) / static_cast<float>(to - from));
        from = to;
    }
    return 1;
}

// Lights one star at most in each call, the lowest first. When a step passes two scores at once,
// the second star is left to a later call.
void IGScoreUI::LightNextStar()
{
    for (int star = 0; star < STAR_COUNT; ++star)
    {
        SectionData& section = _sections[star];
        if (section.IsPlayedAnimation || _prevScore < section.Score)
            continue;
        section.IsPlayedAnimation = true;
        _sectionEffectors[star]->PlayAnimator("UI_score_coin1_active1");
        _sectionFxEffectors[star]->PlayAnimator("UI_FX_score_coin1_active1");
        IGData::Result::UpdateStarCount();
        return;
    }
}

platform::Vec3 IGScoreUI::GetSectionPosition(int star) const
{
    return star >= 0 && star < STAR_COUNT ? _sectionEffectors[star]->GetObject().WorldPosition()
                                          : platform::Vec3{};
}

// Gives indices from 0 to 2, judged by the score passed in, so it can be ahead of the stars
// already lit.
std::vector<int> IGScoreUI::GetAttaintSectionReward(int score) const
{
    std::vector<int> stars;
    for (int star = 0; star < STAR_COUNT; ++star)
    {
        if (score >= _sections[star].Score)
            stars.push_back(star);
    }
    return stars;
}
}
