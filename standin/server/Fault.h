#pragma once

#include <string>

namespace standin
{
// What goes wrong with a request:  Fault{.kind = Fault::ERROR_CODE, .call = "aitem/use", .code = 101}
// Each frame from or to the rooms counts as a request for "/msg/socket", whose call is its name (see Visit):
// GARBAGE cuts it, LATE holds it back, TWICE doubles it, and all others lose it.
struct Fault
{
    enum Kind
    {
        NO_ANSWER,   // The connection breaks before the server has done anything.
        LOST_ANSWER, // The connection breaks after the effect.
        LATE,        // The answer leaves `seconds` later, by the server's clock.
        ERROR_CODE,  // Nothing is done, and the answer is the error `code`; for a file, a status of 500.
        GARBAGE,     // After the effect comes an answer that can't be read.
        MAINTENANCE, // Nothing is done, and the answer says that the server is closed.
        TWICE,       // Only for frames.
    };
    static constexpr int ALWAYS = -1;

    Kind kind = NO_ANSWER;
    // Which requests count: those that are or carry this call, or whose path begins so ("/pds/"). All if
    // empty.
    std::string call{};
    int nth = 1;   // The first that is hit, counted from now.
    int times = 1; // How many are hit in a row, or ALWAYS.
    int code = 100;
    double seconds = 5;
};
}
