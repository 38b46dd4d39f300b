#pragma once

#include "platform/draw/Rect.h"
#include "platform/draw/pictures/Image.h"

#include <string>

namespace preview
{
struct Request;

// Frames of one size, row by row.
class Sheet
{
public:
    explicit Sheet(const Request& request) : _request(request) {}

    // Steps the world for so many seconds, and takes the request's frames on the way. `part` is in
    // units from the upper left corner of the screen.
    void Film(float seconds, const platform::Rect& part);
    void Save() const;

private:
    void Take(const platform::Rect& part);

    const Request& _request;
    std::vector<platform::Image> _frames;
};
}
