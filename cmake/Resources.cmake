# What the program loads: built from resources/ into <build>/resources, see tools/README.md.

set(RESOURCES_FROM ${CMAKE_SOURCE_DIR}/resources)
set(RESOURCES_TO ${CMAKE_BINARY_DIR}/resources)

function(add_resources)
  set(made)
  add_atlases()
  add_sounds()
  write_sound_catalogue()
  add_films()
  add_bundles()
  add_portraits()
  add_promotions()
  add_tables()
  add_words()
  add_copies()
  remove_outdated()
  add_custom_target(resources ALL DEPENDS ${made})
endfunction()

# Each folder of drawings is one atlas.
macro(add_atlases)
  file(GLOB_RECURSE drawings CONFIGURE_DEPENDS RELATIVE ${RESOURCES_FROM} ${RESOURCES_FROM}/art/*.svg)
  set(atlases)
  foreach(drawing ${drawings})
    get_filename_component(atlas ${drawing} DIRECTORY)
    list(APPEND atlases ${atlas})
  endforeach()
  list(REMOVE_DUPLICATES atlases)
  foreach(atlas ${atlases})
    file(GLOB drawings ${RESOURCES_FROM}/${atlas}/*.svg)
    add_result(${atlas}.json pack_art ${RESOURCES_TO}/${atlas} ${drawings})
  endforeach()
endmacro()

macro(add_sounds)
  add_rendered(render_music "music/*.abc" Sound/bgm)
  add_rendered(render_sound "sound/*.sfx" Sound/sfx)
endmacro()

# Each source, at any depth, becomes one Ogg file. ${folder}_clips gathers their entries for the catalogue.
macro(add_rendered tool pattern folder)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${RESOURCES_FROM}/${pattern})
  foreach(source ${sources})
    get_filename_component(name ${source} NAME_WLE)
    cmake_path(GET source PARENT_PATH topic)
    cmake_path(GET topic FILENAME topic)
    list(APPEND ${folder}_clips "\n      \"${name}\": { \"dir\": \"${topic}\" }")
    add_result(${folder}/${name}.ogg ${tool} ${RESOURCES_TO}/${folder}/${name}.ogg ${source})
  endforeach()
endmacro()

# The tune that lies beside a film's script becomes ${sound}, which is empty where there is none.
macro(add_tune film)
  file(GLOB tune CONFIGURE_DEPENDS ${RESOURCES_FROM}/films/${film}.abc)
  set(sound)
  if(tune)
    set(sound ${CMAKE_BINARY_DIR}/films/${film}.ogg)
    add_custom_command(OUTPUT ${sound} DEPENDS render_music ${tune} COMMAND render_music ${sound} ${tune}
      COMMENT "Making the music of ${film}")
  endif()
endmacro()

# films/<folder>/<name>.film becomes <folder>/<name>.ogv.
macro(add_films)
  file(GLOB_RECURSE scripts CONFIGURE_DEPENDS RELATIVE ${RESOURCES_FROM}/films ${RESOURCES_FROM}/films/*.film)
  foreach(script ${scripts})
    string(REGEX REPLACE "\\.film$" "" film ${script})
    get_filename_component(folder ${RESOURCES_FROM}/films/${film} DIRECTORY)
    file(GLOB sources CONFIGURE_DEPENDS ${folder}/*)
    add_tune(${film})
    set(reel ${RESOURCES_TO}/${film}.ogv)
    add_custom_command(OUTPUT ${reel} DEPENDS make_film ${sources} ${sound} DEPFILE ${reel}.d
      COMMAND make_film ${reel} ${RESOURCES_FROM}/films/${script} ${RESOURCES_FROM}/art ${sound}
      COMMENT "Making ${film}.ogv")
    list(APPEND made ${reel})
  endforeach()
endmacro()

# Each folder in bundles/builtin and bundles/content is one bundle. ${bundle_rows} gathers their table rows.
macro(add_bundles)
  set(bundle_rows)
  file(GLOB bundles CONFIGURE_DEPENDS ${RESOURCES_FROM}/bundles/builtin/* ${RESOURCES_FROM}/bundles/content/*)
  foreach(bundle ${bundles})
    add_bundle(${bundle})
  endforeach()
endmacro()

# Its folder is built as resources/ is, and then packed. The content server has all bundles.
function(add_bundle folder)
  get_filename_component(key ${folder} NAME)
  set(roots ${CMAKE_BINARY_DIR}/content/pds)
  if(folder MATCHES "/builtin/[^/]+$")
    list(APPEND roots ${RESOURCES_TO})
  endif()

  set(RESOURCES_FROM ${folder})
  set(RESOURCES_TO ${CMAKE_BINARY_DIR}/bundles/${key})
  set(made)
  add_atlases()
  add_sounds()
  add_copies()
  set(row ${RESOURCES_TO}.table)
  add_custom_command(OUTPUT ${row} DEPENDS pack_bundle ${made}
    COMMAND pack_bundle ${RESOURCES_TO} ${made} --into ${roots} COMMENT "Packing the bundle ${key}")
  set(bundle_rows ${bundle_rows} ${row} PARENT_SCOPE)
endfunction()

# The made-up profile pictures on the content server. The first stands for them all.
macro(add_portraits)
  set(portraits ${CMAKE_BINARY_DIR}/content/ProfileThumbnail)
  set(parts ${RESOURCES_FROM}/portraits/parts.svg)
  add_custom_command(OUTPUT ${portraits}/random_profile_001.png DEPENDS compose_portraits ${parts}
    COMMAND compose_portraits ${portraits} ${parts} COMMENT "Making the profile pictures")
  list(APPEND made ${portraits}/random_profile_001.png)
endmacro()

# The pictures of other games and of what playing them brings, for the promotion server.
macro(add_promotions)
  file(GLOB drawings CONFIGURE_DEPENDS ${RESOURCES_FROM}/xpromo/*.svg)
  list(APPEND drawings ${RESOURCES_FROM}/art/Images/RewardIcon/icons.svg)
  set(promotions ${CMAKE_BINARY_DIR}/content/xpromo)
  add_custom_command(OUTPUT ${promotions}/coin.png DEPENDS draw_pictures ${drawings}
    COMMAND draw_pictures ${promotions} ${drawings} COMMENT "Making the pictures of promotions")
  list(APPEND made ${promotions}/coin.png)
endmacro()

# Tables, stages and texts go into the packaged files; the stages also into the list that testers have played.
macro(add_tables)
  file(GLOB stages CONFIGURE_DEPENDS ${RESOURCES_FROM}/stages/*.stage)
  add_result(autoplay/IGAPStages.txt encode_stages ${RESOURCES_TO}/autoplay/IGAPStages.txt ${stages})
  set(stage_rows ${CMAKE_BINARY_DIR}/stages.table)
  file(GLOB_RECURSE boards CONFIGURE_DEPENDS ${RESOURCES_FROM}/stages/*.stage)
  add_custom_command(OUTPUT ${stage_rows} DEPENDS encode_stages ${boards}
    COMMAND encode_stages ${stage_rows} ${boards} COMMENT "Making the rows of the stages")

  file(GLOB sheets CONFIGURE_DEPENDS ${RESOURCES_FROM}/tables/*.table ${RESOURCES_FROM}/texts/*.texts)
  file(GLOB_RECURSE served CONFIGURE_DEPENDS ${RESOURCES_FROM}/web/*.json)
  set(sources ${RESOURCES_FROM}/BuildSettings.json ${sheets} ${stage_rows} ${bundle_rows} ${served})
  set(packaged ${RESOURCES_TO}/statics.json ${RESOURCES_TO}/locale/ko.json ${RESOURCES_TO}/locale/en.json)
  add_custom_command(OUTPUT ${packaged} DEPENDS pack_tables ${sources}
    COMMAND pack_tables ${RESOURCES_TO} ${CMAKE_BINARY_DIR}/content/pds ${sources}
    COMMENT "Making statics.json and the texts")
  list(APPEND made ${packaged})
endmacro()

# Each list of banned words comes with the game, and the content server has it too.
macro(add_words)
  file(GLOB lists CONFIGURE_DEPENDS ${RESOURCES_FROM}/words/*.words)
  foreach(words ${lists})
    get_filename_component(name ${words} NAME_WLE)
    add_custom_command(OUTPUT ${RESOURCES_TO}/${name}.ver DEPENDS pack_words ${words}
      COMMAND pack_words ${RESOURCES_TO} ${CMAKE_BINARY_DIR}/content/words ${words} COMMENT "Making ${name}")
    list(APPEND made ${RESOURCES_TO}/${name}.ver)
  endforeach()
endmacro()

# One tune at a time, looping; effects over each other, with room for their sum.
# A clip inherits the volume of its group, which so counts twice.
macro(write_sound_catalogue)
  list(JOIN Sound/bgm_clips "," music)
  list(JOIN Sound/sfx_clips "," effects)
  file(CONFIGURE OUTPUT ${RESOURCES_TO}/Sound/SoundData.json @ONLY CONTENT [[{
  "group_set": {
    "bgm": { "method": "unique", "loop": true, "volume": 0.68, "local_dir_path": "Sound/bgm", "clip_set": {@music@
    } },
    "sfx": { "method": "overlay", "volume": 0.76, "local_dir_path": "Sound/sfx", "clip_set": {@effects@
    } }
  }
}
]])
  list(APPEND made ${RESOURCES_TO}/Sound/SoundData.json)
endmacro()

macro(add_copies)
  file(GLOB_RECURSE others CONFIGURE_DEPENDS RELATIVE ${RESOURCES_FROM} ${RESOURCES_FROM}/*)
  list(FILTER others EXCLUDE REGEX "\\.(svg|abc|sfx|stage|table|texts|words|md)$|^(bundles|films)/")
  foreach(other ${others})
    add_custom_command(OUTPUT ${RESOURCES_TO}/${other} DEPENDS ${RESOURCES_FROM}/${other}
      COMMAND ${CMAKE_COMMAND} -E copy ${RESOURCES_FROM}/${other} ${RESOURCES_TO}/${other}
      COMMENT "Copying ${other}")
    list(APPEND made ${RESOURCES_TO}/${other})
  endforeach()
endmacro()

# films/<folder>/<name>.play becomes <folder>/<name>.ogv: a game is played and filmed. This needs the whole
# game and all other resources, and is done once for each script, not again whenever the game changes.
# Only the optimised game is quick enough; in other builds the popups open without their films.
# Those in films/content/ are for the content server, under the names by which the game asks for them.
# Once all are made, films.made tells the tests so.
function(add_game_films)
  if(NOT CMAKE_BUILD_TYPE STREQUAL "Release")
    return()
  endif()
  list_game_films()
  foreach(film ${game_films})
    set(script ${RESOURCES_FROM}/films/${film}.play)
    set(reel ${RESOURCES_TO}/${film}.ogv)
    if(film MATCHES "^content/")
      set(reel ${CMAKE_BINARY_DIR}/${film}.mp4)
    endif()
    add_tune(${film})
    add_custom_command(OUTPUT ${reel} DEPENDS ${script} ${sound}
      COMMAND ${CMAKE_COMMAND} -E env RESOURCES=${RESOURCES_TO}
        $<TARGET_FILE:film_game> ${reel} ${script} ${sound}
      COMMENT "Filming ${film}")
    list(APPEND reels ${reel})
  endforeach()
  set(told ${CMAKE_BINARY_DIR}/films.made)
  add_custom_command(OUTPUT ${told} DEPENDS ${reels} COMMAND ${CMAKE_COMMAND} -E touch ${told})
  add_custom_target(game_films ALL DEPENDS ${told})
  add_dependencies(game_films film_game)
endfunction()

macro(list_game_films)
  file(GLOB_RECURSE game_films CONFIGURE_DEPENDS RELATIVE ${RESOURCES_FROM}/films ${RESOURCES_FROM}/films/*.play)
  list(TRANSFORM game_films REPLACE "\\.play$" "")
endmacro()

# What was deleted or renamed is not to be found any more. An atlas is found by its .json.
macro(remove_outdated)
  list_game_films()
  list(TRANSFORM game_films PREPEND ${RESOURCES_TO}/)
  list(TRANSFORM game_films APPEND .ogv)
  set(outdated)
  foreach(kind json xml clips skeleton ogg ogv)
    file(GLOB_RECURSE there ${RESOURCES_TO}/*.${kind})
    list(APPEND outdated ${there})
  endforeach()
  list(REMOVE_ITEM outdated ${made} ${game_films})
  if(outdated)
    file(REMOVE ${outdated})
  endif()
endmacro()

# add_result(result tool target sources...): the tool is called with its target and the sources.
macro(add_result result tool target)
  add_custom_command(OUTPUT ${RESOURCES_TO}/${result} DEPENDS ${tool} ${ARGN}
    COMMAND ${tool} ${target} ${ARGN} COMMENT "Making ${result}")
  list(APPEND made ${RESOURCES_TO}/${result})
endmacro()
