#pragma once

#include <string>

namespace game
{
// What the phone shows while the game is away. A second one with the same id replaces the first.
struct LocalNotification
{
    int alarm_id = 0;
    int time = 0; // Seconds from now.
    std::string title;
    std::string message;
    int counter = 0;
    int type = 0;
    std::string bg_image_name;
    std::string title_color;
    std::string msg_color;
    int title_size = 0;
    int msg_size = 0;
};
}
