#pragma once

#include "framework/core/json/JsonMapping.h"

namespace game
{
// Settings for popups, from `resources/PopupManagerSpec.json` if the build has one. The manager and
// the popups have fields of their own and don't read these.
// Given by the interface, not used by the game.
struct QelPopupManagerSpec
{
    static constexpr std::string_view configAssetName = "PopupManagerSpec";
    static constexpr std::string_view SettingsAssetName = configAssetName;

    struct Resolution
    {
        float x = 640;
        float y = 1136;

        JSON_FIELDS(x, y)
    };

    static const QelPopupManagerSpec& Instance();

    Resolution _referanceResolution;
    float _referencePixelsPerUnit = 100;
    int _useableSortingLayerDepth = 100;
    std::string _sortingLayer = "Default";
    float _planeDistance = 100;
    std::string _openSound = "popup_open@sfx_ui";
    std::string _closeSound = "popup_close@sfx_ui";
    std::string _animationController; // The path of a file of clips.

    JSON_FIELDS(_referanceResolution, _referencePixelsPerUnit, _useableSortingLayerDepth, _sortingLayer,
                _planeDistance, _openSound, _closeSound, _animationController)
};
}
