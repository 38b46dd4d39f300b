/*
 * A compile-time table of clip names, so that a misspelled constant fails to compile instead of
 * asking for a clip by a wrong name. Each value views a string literal, which lives as long as the
 * program, so it can be kept and passed by value. The names go to calls such as
 * IGBaseAnimationObject::PlayAnimation, which takes a row of them, or PlaySpineAnimation for clips
 * of a skeleton. The text is the real key: its case and wording vary from group to group and
 * sometimes differ from the constant, so copy it exactly and don't derive it.
 */
#pragma once

#include <string_view>

namespace game
{
// The names of the clips that looks and effects play.
struct ETileObjectAnimation
{
    using Clip = std::string_view;

    // The four sides have a hint clip and the centre has none, though ETileDrawType has
    // HINT_CENTER besides its four sides. Code that turns draw codes into these clips has to
    // decide separately what the centre plays.
    static constexpr Clip FX1_NORMAL_BLOCK_HINT_TOP = "FX1_NormalBlock_hint_top";
    static constexpr Clip FX1_NORMAL_BLOCK_HINT_BOTTOM = "FX1_NormalBlock_hint_bottom";
    static constexpr Clip FX1_NORMAL_BLOCK_HINT_LEFT = "FX1_NormalBlock_hint_left";
    static constexpr Clip FX1_NORMAL_BLOCK_HINT_RIGHT = "FX1_NormalBlock_hint_right";
    static constexpr Clip FX1_NORMAL_BLOCK_REMOVE = "FX1_NormalBlock_remove";
    static constexpr Clip FX1_NORMAL_BLOCK_SHOCK = "FX1_NormalBlock_shock";
    static constexpr Clip FX1_NORMAL_BLOCK_MUSIC = "FX1_NormalBlock_music";
    // The stretch set has nine clips: the centre, four sides and four corners. ETileDrawType has
    // no stretch codes, so unlike hint and tension these can't be picked from a draw code of the
    // same wording.
    static constexpr Clip FX1_NORMAL_BLOCK_STRETCH_CENTER = "FX1_NormalBlock_stretch_center";
    static constexpr Clip FX1_NORMAL_BLOCK_STRETCH_LEFT = "FX1_NormalBlock_stretch_left";
    static constexpr Clip FX1_NORMAL_BLOCK_STRETCH_LEFT_TOP = "FX1_NormalBlock_stretch_left_top";
    static constexpr Clip FX1_NORMAL_BLOCK_STRETCH_LEFT_BOTTOM = "FX1_NormalBlock_stretch_left_bottom";
    static constexpr Clip FX1_NORMAL_BLOCK_STRETCH_RIGHT = "FX1_NormalBlock_stretch_right";
    static constexpr Clip FX1_NORMAL_BLOCK_STRETCH_RIGHT_TOP = "FX1_NormalBlock_stretch_right_top";
    static constexpr Clip FX1_NORMAL_BLOCK_STRETCH_RIGHT_BOTTOM = "FX1_NormalBlock_stretch_right_bottom";
    static constexpr Clip FX1_NORMAL_BLOCK_STRETCH_BOTTOM = "FX1_NormalBlock_stretch_bottom";
    static constexpr Clip FX1_NORMAL_BLOCK_STRETCH_TOP = "FX1_NormalBlock_stretch_top";
    static constexpr Clip FX1_NORMAL_BLOCK_IDLE = "FX1_NormalBlock_idle";
    // The name of the first idle is also the start of this one. Tell clips apart by comparing
    // whole names, since a starts_with test for FX1_NormalBlock_idle accepts both.
    static constexpr Clip FX1_NORMAL_BLOCK_IDLE2 = "FX1_NormalBlock_idle2";
    static constexpr Clip FX1_NORMAL_BLOCK_TOUCH = "FX1_NormalBlock_touch";
    // The nine tension clips have the same directions as the nine codes from TENSION_CENTER, 13,
    // to TENSION_RIGHT, 21, but they are listed in another order, so a code can't serve as an
    // offset into this list.
    static constexpr Clip FX1_NORMAL_BLOCK_TENSION_CENTER = "FX1_NormalBlock_tension_center";
    static constexpr Clip FX1_NORMAL_BLOCK_TENSION_BOTTOM = "FX1_NormalBlock_tension_bottom";
    static constexpr Clip FX1_NORMAL_BLOCK_TENSION_TOP = "FX1_NormalBlock_tension_top";
    static constexpr Clip FX1_NORMAL_BLOCK_TENSION_LEFT = "FX1_NormalBlock_tension_left";
    static constexpr Clip FX1_NORMAL_BLOCK_TENSION_RIGHT = "FX1_NormalBlock_tension_right";
    // Corner clips name left or right first, while the draw codes name top or bottom first. The
    // code worded like this clip is TENSION_BOTTOM_LEFT, 18, and the one worded like the next clip
    // is TENSION_TOP_LEFT, 15.
    static constexpr Clip FX1_NORMAL_BLOCK_TENSION_LEFT_BOTTOM = "FX1_NormalBlock_tension_left_bottom";
    static constexpr Clip FX1_NORMAL_BLOCK_TENSION_LEFT_TOP = "FX1_NormalBlock_tension_left_top";
    static constexpr Clip FX1_NORMAL_BLOCK_TENSION_RIGHT_BOTTOM = "FX1_NormalBlock_tension_right_bottom";
    static constexpr Clip FX1_NORMAL_BLOCK_TENSION_RIGHT_TOP = "FX1_NormalBlock_tension_right_top";
    static constexpr Clip FX1_NORMAL_BLOCK_SHUFFLE = "FX1_NormalBlock_shuffle";
    static constexpr Clip FX1_NORMAL_BLOCK_EFFECT = "FX1_NormalBlock_effect";

    // Names with main and names without it are different clips. FX1_FlyCross_main_remove and
    // FX1_FlyCross_remove both exist, so adding or dropping main picks another clip and raises no
    // compile error.
    static constexpr Clip FX1_FLYCROSS_MAIN_START = "FX1_FlyCross_main_start";
    static constexpr Clip FX1_FLYCROSS_MAIN_IDLE = "FX1_FlyCross_main_idle";
    // Idle comes with an idle_hide beside it here, and likewise for Cross, Round, Random,
    // BigExplosion and the can. The choice between the two recurs for each of those kinds.
    static constexpr Clip FX1_FLYCROSS_MAIN_IDLE_HIDE = "FX1_FlyCross_main_idle_hide";
    static constexpr Clip FX1_FLYCROSS_MAIN_CREATE = "FX1_FlyCross_main_create";
    static constexpr Clip FX1_FLYCROSS_MAIN_REMOVE = "FX1_FlyCross_main_remove";
    // One hint clip with no variant for a side, as with Cross, Round, Random and BigExplosion. The
    // five hint codes of ETileDrawType have just this one name to go to, where the normal block
    // has four.
    static constexpr Clip FX1_FLYCROSS_MAIN_HINT = "FX1_FlyCross_main_hint";
    static constexpr Clip FX1_FLYCROSS_CAST = "FX1_FlyCross_cast";
    static constexpr Clip FX1_FLYCROSS_REMOVE = "FX1_FlyCross_remove";
    static constexpr Clip FX1_FLYCROSS_FOCUS_CREATE = "FX1_FlyCross_focus_create";
    static constexpr Clip FX1_FLYCROSS_FOCUS_IDLE = "FX1_FlyCross_focus_idle";
    // Not a whole name. Join the ending on in a std::string, since a string_view can't grow;
    // passed alone, this asks for a name that ends in an underscore.
    static constexpr Clip FX1_FLYCROSS_BULLET = "FX1_FlyCross_bullet_"; // The kind of bullet follows.

    // These names have no main in them, unlike those of FlyCross and Round, so swapping the word
    // Cross into one of theirs doesn't give a name from this group.
    static constexpr Clip FX1_CROSS_CREATE = "FX1_Cross_create";
    static constexpr Clip FX1_CROSS_IDLE = "FX1_Cross_idle";
    static constexpr Clip FX1_CROSS_IDLE_HIDE = "FX1_Cross_idle_hide";
    static constexpr Clip FX1_CROSS_REMOVE = "FX1_Cross_remove";
    static constexpr Clip FX1_CROSS_HINT = "FX1_Cross_hint";
    // The text says create_combine where the constant says only COMBINE. Look for the clip by its
    // text. A prefix test for FX1_Cross_create accepts this one too.
    static constexpr Clip FX1_CROSS_COMBINE = "FX1_Cross_create_combine";
    static constexpr Clip FX1_CROSS_EFFECT = "FX1_Cross_effect";
    static constexpr Clip FX1_CROSS_EFFECT2 = "FX1_Cross_effect2";

    static constexpr Clip FX1_ROUND_MAIN_CREATE = "FX1_Round_main_create";
    static constexpr Clip FX1_ROUND_MAIN_IDLE = "FX1_Round_main_idle";
    static constexpr Clip FX1_ROUND_MAIN_IDLE_HIDE = "FX1_Round_main_idle_hide";
    static constexpr Clip FX1_ROUND_MAIN_REMOVE = "FX1_Round_main_remove";
    static constexpr Clip FX1_ROUND_MAIN_HINT = "FX1_Round_main_hint";
    // As with Cross, create is in the text but not in the constant.
    static constexpr Clip FX1_ROUND_MAIN_COMBINE = "FX1_Round_main_create_combine";
    // The two effects drop the main that the other FX1_Round names carry, so they need their own
    // prefix if names are ever put together from parts.
    static constexpr Clip FX1_ROUND_EFFECT_NORMAL = "FX1_Round_effect_normal";
    static constexpr Clip FX1_ROUND_EFFECT_DOUBLE = "FX1_Round_effect_double";
    // The text starts with OB_ and not with FX1_Round_ like the rest of this group, and it ends in
    // a 1 that the constant leaves out.
    static constexpr Clip OB_BLOCK_SPECIAL3_ITEM = "OB_block_special3_item1";

    static constexpr Clip FX1_RANDOM_IDLE = "FX1_Random_idle";
    static constexpr Clip FX1_RANDOM_IDLE_HIDE = "FX1_Random_idle_hide";
    static constexpr Clip FX1_RANDOM_CREATE = "FX1_Random_create";
    static constexpr Clip FX1_RANDOM_START = "FX1_Random_start";
    static constexpr Clip FX1_RANDOM_EXPLODE = "FX1_Random_explode";
    static constexpr Clip FX1_RANDOM_REMOVE = "FX1_Random_remove";
    static constexpr Clip FX1_RANDOM_HIT = "FX1_Random_hit";
    static constexpr Clip FX1_RANDOM_BULLET = "FX1_Random_bullet";
    static constexpr Clip FX1_RANDOM_HINT = "FX1_Random_hint";
    // The text runs DoubleBullet together in capitals, while the single one is FX1_Random_bullet.
    // A name made by putting double_ before bullet would not match.
    static constexpr Clip FX1_RANDOM_DOUBLE_BULLET = "FX1_Random_DoubleBullet";

    static constexpr Clip FX1_BIGEXPLOSION_CREATE = "FX1_BigExplosion_create";
    static constexpr Clip FX1_BIGEXPLOSION_IDLE = "FX1_BigExplosion_idle";
    static constexpr Clip FX1_BIGEXPLOSION_IDLE_HIDE = "FX1_BigExplosion_idle_hide";
    static constexpr Clip FX1_BIGEXPLOSION_REMOVE = "FX1_BigExplosion_remove";
    static constexpr Clip FX1_BIGEXPLOSION_EFFECT = "FX1_BigExplosion_effect";
    static constexpr Clip FX1_BIGEXPLOSION_HINT = "FX1_BigExplosion_hint";

    static constexpr Clip FX1_BLOCK_COMBINE_EFFECT = "FX1_BlockCombine_effect";
    // This pair ends in a capital V or H. Names compare by exact case, so a lower-case letter from
    // a lower-cased direction would make another name.
    static constexpr Clip FX1_BLOCK_COMBINE_COMB_V = "FX1_BlockCombine_comb_V";
    static constexpr Clip FX1_BLOCK_COMBINE_COMB_H = "FX1_BlockCombine_comb_H";

    // Idle, remove, touch, effect and the skeleton's explode come as 1 and 2, but the skeleton's
    // touch comes only once. A caller that picks by number can use the same number for the others
    // and must leave it off for that one.
    static constexpr Clip OB_PUDDING_IDLE1 = "OB_pudding_idle1";
    static constexpr Clip OB_PUDDING_IDLE2 = "OB_pudding_idle2";
    static constexpr Clip OB_PUDDING_REMOVE1 = "OB_pudding_remove1";
    static constexpr Clip OB_PUDDING_REMOVE2 = "OB_pudding_remove2";
    // Skeleton clips have no OB_pudding_ prefix and belong in PlaySpineAnimation, which also waits
    // by the skeleton's clip length. PlayAnimation takes its wait from the Animator's clip
    // instead.
    static constexpr Clip OB_PUDDING_SPINE_EXPLODE1 = "explode1"; // A clip of the skeleton.
    static constexpr Clip OB_PUDDING_SPINE_EXPLODE2 = "explode2"; // A clip of the skeleton.
    static constexpr Clip OB_PUDDING_TOUCH1 = "OB_pudding_touch1";
    static constexpr Clip OB_PUDDING_TOUCH2 = "OB_pudding_touch2";
    static constexpr Clip OB_PUDDING_SPINE_TOUCH = "touch"; // A clip of the skeleton.
    static constexpr Clip OB_PUDDING_EFFECT1 = "OB_pudding_effect1";
    static constexpr Clip OB_PUDDING_EFFECT2 = "OB_pudding_effect2";

    // This group lists no hit and no remove clip, so code that treats kinds alike can't count on
    // finding either word here.
    static constexpr Clip OB_FLOWER_IDLE = "OB_flower_idle";
    static constexpr Clip OB_FLOWER_BOUNCE = "OB_flower_bounce";
    static constexpr Clip OB_FLOWER_START = "OB_flower_start";
    static constexpr Clip OB_FLOWER_TOUCH = "OB_flower_touch";
    static constexpr Clip OB_FLOWER_MOVE = "OB_flower_move";

    // Bee has a capital letter in the text, while can, bomb and box are in lower case.
    static constexpr Clip OB_BEE_CREATE = "OB_Bee_create";
    static constexpr Clip OB_BEE_HIT = "OB_Bee_hit";
    static constexpr Clip OB_BEE_MOVE1 = "OB_Bee_move1";
    static constexpr Clip OB_BEE_MOVE2 = "OB_Bee_move2";

    static constexpr Clip OB_CAN_IDLE = "OB_can_idle";
    static constexpr Clip OB_CAN_IDLE_HIDE = "OB_can_idle_hide";
    static constexpr Clip OB_CAN_HIT = "OB_can_hit";
    static constexpr Clip OB_CAN_SHAKE = "OB_can_shake";
    static constexpr Clip OB_CAN_TOUCH = "OB_can_touch";
    // The constant is worded like OB_BOX_EFFECT or OB_CANDLE_EFFECT, which aren't marked as
    // skeleton clips, yet this one has to go through PlaySpineAnimation.
    static constexpr Clip OB_CAN_EFFECT = "explode"; // A clip of the skeleton.

    // The constants of this group begin with OB_ but their texts begin with FX2_. Sorting or
    // filtering clips by prefix must go by the text.
    static constexpr Clip OB_ROYAL_BOMB_CREATE = "FX2_RoyalBomb_create";
    static constexpr Clip OB_ROYAL_BOMB_IDLE = "FX2_RoyalBomb_idle";
    static constexpr Clip OB_ROYAL_BOMB_IDLE2 = "FX2_RoyalBomb_idle2";
    // What the constants call EXPLODE is remove in the text: EXPLODE1 plays FX2_RoyalBomb_remove1
    // and EXPLODE2 plays FX2_RoyalBomb_remove2.
    static constexpr Clip OB_ROYAL_BOMB_EXPLODE1 = "FX2_RoyalBomb_remove1";
    static constexpr Clip OB_ROYAL_BOMB_EXPLODE2 = "FX2_RoyalBomb_remove2";

    static constexpr Clip OB_BOMB_IDLE = "OB_bomb_idle";
    static constexpr Clip OB_BOMB_HIT = "OB_bomb_hit";
    static constexpr Clip OB_BOMB_SHAKE = "OB_bomb_shake";

    static constexpr Clip OB_SPAWNER_IDLE = "OB_spawner_idle";
    static constexpr Clip OB_SPAWNER_IDLE2 = "OB_spawner_idle2";
    static constexpr Clip OB_SPAWNER_CREATE = "OB_spawner_create";

    // Idle and touch are numbered 1 to 3 but hit goes up to 4. A number that is good for a hit may
    // thus have no idle: 4 gives OB_box_hit4, and there is no OB_box_idle4 or OB_box_touch4 in
    // this table.
    static constexpr Clip OB_BOX_IDLE3 = "OB_box_idle3";
    static constexpr Clip OB_BOX_IDLE2 = "OB_box_idle2";
    static constexpr Clip OB_BOX_IDLE1 = "OB_box_idle1";
    static constexpr Clip OB_BOX_HIT4 = "OB_box_hit4";
    static constexpr Clip OB_BOX_HIT3 = "OB_box_hit3";
    static constexpr Clip OB_BOX_HIT2 = "OB_box_hit2";
    static constexpr Clip OB_BOX_HIT1 = "OB_box_hit1";
    static constexpr Clip OB_BOX_TOUCH3 = "OB_box_touch3";
    static constexpr Clip OB_BOX_TOUCH2 = "OB_box_touch2";
    static constexpr Clip OB_BOX_TOUCH1 = "OB_box_touch1";
    static constexpr Clip OB_BOX_EFFECT = "OB_box_effect";

    // This group has off and on and no idle. Code that expects an idle clip from each kind has to
    // choose between these two here.
    static constexpr Clip OB_NUMBERBOX_OFF = "OB_numberBox_off";
    static constexpr Clip OB_NUMBERBOX_ON = "OB_numberBox_on";
    static constexpr Clip OB_NUMBERBOX_REMOVE = "OB_numberBox_remove";
    static constexpr Clip OB_NUMBERBOX_START = "OB_numberBox_start";
    static constexpr Clip OB_NUMBERBOX_TOUCH2 = "OB_numberBox_touch2";
    static constexpr Clip OB_NUMBERBOX_TOUCH1 = "OB_numberBox_touch1";
    static constexpr Clip OB_NUMBERBOX_EFFECT = "OB_numberBox_effect";

    // These names extend the washer's own prefix: OB_washer_bubble_hit starts with OB_washer_ just
    // as OB_washer_hit does. A prefix test for the washer takes in the bubbles, so test for the
    // longer prefix first.
    static constexpr Clip OB_WASHER_BUBBLE_IDLE = "OB_washer_bubble_idle";
    static constexpr Clip OB_WASHER_BUBBLE_HIT = "OB_washer_bubble_hit";
    static constexpr Clip OB_WASHER_BUBBLE_CREATE = "OB_washer_bubble_create";
    static constexpr Clip OB_WASHER_BUBBLE_MOVE = "OB_washer_bubble_move";
    // Four hints and nine tensions, with the same directions and word order as the normal block
    // and the music box's notes. Apart from the prefix the endings are equal, so one choice of
    // ending can serve all three sets.
    static constexpr Clip OB_WASHER_BUBBLE_HINT_TOP = "OB_washer_bubble_hint_top";
    static constexpr Clip OB_WASHER_BUBBLE_HINT_BOTTOM = "OB_washer_bubble_hint_bottom";
    static constexpr Clip OB_WASHER_BUBBLE_HINT_LEFT = "OB_washer_bubble_hint_left";
    static constexpr Clip OB_WASHER_BUBBLE_HINT_RIGHT = "OB_washer_bubble_hint_right";
    static constexpr Clip OB_WASHER_BUBBLE_TENSION_CENTER = "OB_washer_bubble_tension_center";
    static constexpr Clip OB_WASHER_BUBBLE_TENSION_BOTTOM = "OB_washer_bubble_tension_bottom";
    static constexpr Clip OB_WASHER_BUBBLE_TENSION_TOP = "OB_washer_bubble_tension_top";
    static constexpr Clip OB_WASHER_BUBBLE_TENSION_LEFT = "OB_washer_bubble_tension_left";
    static constexpr Clip OB_WASHER_BUBBLE_TENSION_RIGHT = "OB_washer_bubble_tension_right";
    static constexpr Clip OB_WASHER_BUBBLE_TENSION_LEFT_BOTTOM = "OB_washer_bubble_tension_left_bottom";
    static constexpr Clip OB_WASHER_BUBBLE_TENSION_LEFT_TOP = "OB_washer_bubble_tension_left_top";
    static constexpr Clip OB_WASHER_BUBBLE_TENSION_RIGHT_BOTTOM = "OB_washer_bubble_tension_right_bottom";
    static constexpr Clip OB_WASHER_BUBBLE_TENSION_RIGHT_TOP = "OB_washer_bubble_tension_right_top";

    static constexpr Clip OB_CANDLE_IDLE1 = "OB_candle_idle1";
    static constexpr Clip OB_CANDLE_IDLE2 = "OB_candle_idle2";
    // The text ends in hit2 though the constant has no number, and the table holds no hit1. Idle,
    // by contrast, has both 1 and 2.
    static constexpr Clip OB_CANDLE_HIT = "OB_candle_hit2";
    static constexpr Clip OB_CANDLE_TOUCH = "OB_candle_touch";
    static constexpr Clip OB_CANDLE_REMOVE = "OB_candle_remove";
    static constexpr Clip OB_CANDLE_EFFECT = "OB_candle_effect";

    // Create, idle, remove and touch each have the numbers 1 to 3, so one number in that range
    // names a clip in all four sets: 2 gives create2, idle2, remove2 and touch2. Numbers 0 and 4
    // give none, so check the range before building a name.
    static constexpr Clip OB_PRISON_CREATE3 = "OB_prison_create3";
    static constexpr Clip OB_PRISON_CREATE2 = "OB_prison_create2";
    static constexpr Clip OB_PRISON_CREATE1 = "OB_prison_create1";
    static constexpr Clip OB_PRISON_IDLE3 = "OB_prison_idle3";
    static constexpr Clip OB_PRISON_IDLE2 = "OB_prison_idle2";
    static constexpr Clip OB_PRISON_IDLE1 = "OB_prison_idle1";
    static constexpr Clip OB_PRISON_REMOVE3 = "OB_prison_remove3";
    static constexpr Clip OB_PRISON_REMOVE2 = "OB_prison_remove2";
    static constexpr Clip OB_PRISON_REMOVE1 = "OB_prison_remove1";
    static constexpr Clip OB_PRISON_TOUCH1 = "OB_prison_touch1";
    static constexpr Clip OB_PRISON_TOUCH2 = "OB_prison_touch2";
    static constexpr Clip OB_PRISON_TOUCH3 = "OB_prison_touch3";

    // Remove and empty are separate clips, as they are for the lunchbox. The lunchbox puts main in
    // its names and this group doesn't.
    static constexpr Clip OB_POPCORN_IDLE = "OB_popcorn_idle";
    static constexpr Clip OB_POPCORN_HIT = "OB_popcorn_hit";
    static constexpr Clip OB_POPCORN_REMOVE = "OB_popcorn_remove";
    static constexpr Clip OB_POPCORN_EMPTY = "OB_popcorn_empty";
    static constexpr Clip OB_POPCORN_TOUCH = "OB_popcorn_touch";
    static constexpr Clip OB_POPCORN_BULLET_ACTION = "OB_popcorn_bullet_action";

    static constexpr Clip OB_LUNCHBOX_MAIN_IDLE = "OB_lunchbox_main_idle";
    static constexpr Clip OB_LUNCHBOX_MAIN_HIT = "OB_lunchbox_main_hit";
    static constexpr Clip OB_LUNCHBOX_MAIN_REMOVE = "OB_lunchbox_main_remove";
    static constexpr Clip OB_LUNCHBOX_MAIN_EMPTY = "OB_lunchbox_main_empty";
    static constexpr Clip OB_LUNCHBOX_MAIN_TOUCH = "OB_lunchbox_main_touch";
    // These two count from 0, where numbered sets such as pudding, prison and firecracker count
    // from 1. A zero-based index fits as it stands: 0 gives action0 and 1 gives action1.
    static constexpr Clip OB_LUNCHBOX_BULLET_ACTION0 = "OB_lunchbox_bullet_action0";
    static constexpr Clip OB_LUNCHBOX_BULLET_ACTION1 = "OB_lunchbox_bullet_action1";

    // AppleBox and DonutBox have the same six endings: idle, hit, remove, deactivate, touch and
    // bullet. Their names differ only in the word for the box, and the bullet has no main in
    // either.
    static constexpr Clip OB_APPLEBOX_MAIN_IDLE = "OB_AppleBox_main_idle";
    static constexpr Clip OB_APPLEBOX_MAIN_HIT = "OB_AppleBox_main_hit";
    static constexpr Clip OB_APPLEBOX_MAIN_REMOVE = "OB_AppleBox_main_remove";
    // AppleBox, DonutBox, washer and fishbowl say deactivate where popcorn and lunchbox say empty.
    static constexpr Clip OB_APPLEBOX_MAIN_DEACTIVATE = "OB_AppleBox_main_deactivate";
    static constexpr Clip OB_APPLEBOX_MAIN_TOUCH = "OB_AppleBox_main_touch";
    static constexpr Clip OB_APPLEBOX_BULLET = "OB_AppleBox_bullet";

    static constexpr Clip OB_WASHER_IDLE = "OB_washer_idle";
    static constexpr Clip OB_WASHER_HIT = "OB_washer_hit";
    static constexpr Clip OB_WASHER_DEACTIVATE = "OB_washer_deactivate";
    static constexpr Clip OB_WASHER_TOUCH = "OB_washer_touch";
    static constexpr Clip OB_WASHER_REMOVE = "OB_washer_remove";
    static constexpr Clip OB_WASHER_EFFECT = "OB_washer_effect";

    static constexpr Clip OB_DONUTBOX_MAIN_IDLE = "OB_DonutBox_main_idle";
    static constexpr Clip OB_DONUTBOX_MAIN_HIT = "OB_DonutBox_main_hit";
    static constexpr Clip OB_DONUTBOX_MAIN_REMOVE = "OB_DonutBox_main_remove";
    static constexpr Clip OB_DONUTBOX_MAIN_DEACTIVATE = "OB_DonutBox_main_deactivate";
    static constexpr Clip OB_DONUTBOX_MAIN_TOUCH = "OB_DonutBox_main_touch";
    static constexpr Clip OB_DONUTBOX_BULLET = "OB_DonutBox_bullet";

    // Exist and empty each have an idle, but only exist has a touch. A name built from the state
    // and the word touch finds nothing in this table for empty.
    static constexpr Clip OB_FISHBOWL_EXIST_IDLE = "OB_fishbowl_exist_idle";
    static constexpr Clip OB_FISHBOWL_EMPTY_IDLE = "OB_fishbowl_empty_idle";
    static constexpr Clip OB_FISHBOWL_HIDE = "OB_fishbowl_hide";
    static constexpr Clip OB_FISHBOWL_SHOW = "OB_fishbowl_show";
    static constexpr Clip OB_FISHBOWL_DEACTIVATE = "OB_fishbowl_deactivate";
    static constexpr Clip OB_FISHBOWL_HIT = "OB_fishbowl_hit";
    static constexpr Clip OB_FISHBOWL_EXIST_TOUCH = "OB_fishbowl_exist_touch";
    static constexpr Clip OB_FISHBOWL_REMOVE = "OB_fishbowl_remove";
    static constexpr Clip OB_FISHBOWL_REMOVE2 = "OB_fishbowl_remove2";
    // Effect has a capital E in this text, while OB_fishbowl_bullet_effect has a small one.
    // Following the neighbour's spelling would give a different name.
    static constexpr Clip OB_FISHBOWL_EFFECT = "OB_fishbowl_Effect";
    static constexpr Clip OB_FISHBOWL_BULLET_GET = "OB_fishbowl_bullet_get";
    static constexpr Clip OB_FISHBOWL_BULLET_EFFECT = "OB_fishbowl_bullet_effect";

    // Idle, hit and touch are each numbered 1 to 3. Unlike the box, hit goes no higher than idle
    // here, and there is no remove clip after the last hit.
    static constexpr Clip OB_FIRECRACKER_IDLE1 = "OB_firecracker_idle1";
    static constexpr Clip OB_FIRECRACKER_IDLE2 = "OB_firecracker_idle2";
    static constexpr Clip OB_FIRECRACKER_IDLE3 = "OB_firecracker_idle3";
    static constexpr Clip OB_FIRECRACKER_HIT1 = "OB_firecracker_hit1";
    static constexpr Clip OB_FIRECRACKER_HIT2 = "OB_firecracker_hit2";
    static constexpr Clip OB_FIRECRACKER_HIT3 = "OB_firecracker_hit3";
    static constexpr Clip OB_FIRECRACKER_TOUCH1 = "OB_firecracker_touch1";
    static constexpr Clip OB_FIRECRACKER_TOUCH2 = "OB_firecracker_touch2";
    static constexpr Clip OB_FIRECRACKER_TOUCH3 = "OB_firecracker_touch3";
    static constexpr Clip OB_FIRECRACKER_EFFECT_HIT = "OB_firecracker_effect_hit";

    static constexpr Clip OB_MUSICBOX_IDLE = "OB_MusicBox_idle";
    static constexpr Clip OB_MUSICBOX_HIT = "OB_MusicBox_hit";
    static constexpr Clip OB_MUSICBOX_TOUCH = "OB_MusicBox_touch";
    // The notes share the box's prefix, so OB_MusicBox_hit and OB_MusicBox_note_hit differ only by
    // the word note. A prefix test for the box accepts the notes as well.
    static constexpr Clip OB_MUSICBOX_NOTE_CREATE = "OB_MusicBox_note_create";
    static constexpr Clip OB_MUSICBOX_NOTE_IDLE = "OB_MusicBox_note_idle";
    static constexpr Clip OB_MUSICBOX_NOTE_HIT = "OB_MusicBox_note_hit";
    static constexpr Clip OB_MUSICBOX_NOTE_MOVE = "OB_MusicBox_note_move";
    static constexpr Clip OB_MUSICBOX_NOTE_STAY = "OB_MusicBox_note_stay";
    static constexpr Clip OB_MUSICBOX_NOTE_HINT_TOP = "OB_MusicBox_note_hint_top";
    static constexpr Clip OB_MUSICBOX_NOTE_HINT_BOTTOM = "OB_MusicBox_note_hint_bottom";
    static constexpr Clip OB_MUSICBOX_NOTE_HINT_LEFT = "OB_MusicBox_note_hint_left";
    static constexpr Clip OB_MUSICBOX_NOTE_HINT_RIGHT = "OB_MusicBox_note_hint_right";
    static constexpr Clip OB_MUSICBOX_NOTE_TENSION_CENTER = "OB_MusicBox_note_tension_center";
    static constexpr Clip OB_MUSICBOX_NOTE_TENSION_BOTTOM = "OB_MusicBox_note_tension_bottom";
    static constexpr Clip OB_MUSICBOX_NOTE_TENSION_TOP = "OB_MusicBox_note_tension_top";
    static constexpr Clip OB_MUSICBOX_NOTE_TENSION_LEFT = "OB_MusicBox_note_tension_left";
    static constexpr Clip OB_MUSICBOX_NOTE_TENSION_RIGHT = "OB_MusicBox_note_tension_right";
    static constexpr Clip OB_MUSICBOX_NOTE_TENSION_LEFT_BOTTOM = "OB_MusicBox_note_tension_left_bottom";
    static constexpr Clip OB_MUSICBOX_NOTE_TENSION_LEFT_TOP = "OB_MusicBox_note_tension_left_top";
    static constexpr Clip OB_MUSICBOX_NOTE_TENSION_RIGHT_BOTTOM = "OB_MusicBox_note_tension_right_bottom";
    static constexpr Clip OB_MUSICBOX_NOTE_TENSION_RIGHT_TOP = "OB_MusicBox_note_tension_right_top";
    static constexpr Clip OB_MUSICBOX_NOTE_EFFECT_HIT = "OB_MusicBox_note_effect_hit";

    // The first idle and the first remove carry no digit and the second ones carry a 2. When
    // building from a number, 1 must add nothing and 2 must add 2, unlike sets such as pudding
    // that write out the 1.
    static constexpr Clip OB_BOARD_AIRCAP_IDLE = "OB_board_aircap_idle";
    static constexpr Clip OB_BOARD_AIRCAP_IDLE2 = "OB_board_aircap_idle2";
    static constexpr Clip OB_BOARD_AIRCAP_REMOVE = "OB_board_aircap_remove";
    static constexpr Clip OB_BOARD_AIRCAP_REMOVE2 = "OB_board_aircap_remove2";
    static constexpr Clip OB_BOARD_AIRCAP_EFFECT_REMOVE = "OB_board_aircap_effect_remove";
    // The three kinds of board don't offer the same clips: grass has create, idle and remove,
    // paint has no remove, and aircap has no create.
    static constexpr Clip OB_BOARD_GRASS_CREATE = "OB_board_grass_create";
    static constexpr Clip OB_BOARD_GRASS_IDLE = "OB_board_grass_idle";
    static constexpr Clip OB_BOARD_GRASS_REMOVE = "OB_board_grass_remove";
    static constexpr Clip OB_BOARD_PAINT_IDLE = "OB_board_paint_idle";
    static constexpr Clip OB_BOARD_PAINT_CREATE = "OB_board_paint_create";

    // H and V have the same three clips, and the capital letter stands in the middle of the text.
    // The axis picks the letter and the ending stays the same, as in OB_wall_H_shake and
    // OB_wall_V_shake.
    static constexpr Clip OB_WALL_H_IDLE = "OB_wall_H_idle";
    static constexpr Clip OB_WALL_H_REMOVE = "OB_wall_H_remove";
    static constexpr Clip OB_WALL_H_SHAKE = "OB_wall_H_shake";
    static constexpr Clip OB_WALL_V_IDLE = "OB_wall_V_idle";
    static constexpr Clip OB_WALL_V_REMOVE = "OB_wall_V_remove";
    static constexpr Clip OB_WALL_V_SHAKE = "OB_wall_V_shake";

    // The prefixes FX2_, OB_ and FX1_ are mixed in this last group, so here a prefix says nothing
    // about which names belong together.
    static constexpr Clip FX2_PRISON_BOMB_MOVE = "FX2_PrisonBomb_move";
    static constexpr Clip FX2_CANNON_GAUGE_TRAIL = "FX2_Cannon_gauge_trail";
    static constexpr Clip FX2_SMALL_INFO = "FX2_SmallInfo";
    static constexpr Clip OB_WARP_IN_IDLE = "OB_warp_in_idle";
    static constexpr Clip OB_WARP_IN_START = "OB_warp_in_start";
    static constexpr Clip OB_WARP_OUT_IDLE = "OB_warp_out_idle";
    static constexpr Clip OB_WARP_OUT_START = "OB_warp_out_start";
    static constexpr Clip FX1_OBJECT_MOVE = "FX1_object_move";
    // This is a whole name and also the start of the next one, so only a full comparison tells the
    // two apart.
    static constexpr Clip FX1_EDGE = "FX1_edge";
    static constexpr Clip FX1_EDGE_HINT = "FX1_edge_hint";
};
}
