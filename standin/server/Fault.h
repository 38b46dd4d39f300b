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
        NO_ANSWER,   // the connection breaks before the server has done anything
        LOST_ANSWER, // it breaks after the effect
        LATE,        // the answer leaves `seconds` later, by the server's clock
        ERROR_CODE,  // nothing is done, and the answer is the error `code`; for a file, a status of 500
        GARBAGE,     // after the effect, an answer that can't be read
        MAINTENANCE, // nothing is done, and the answer says that the server is closed
        TWICE,       // of frames alone
    };
    static constexpr int ALWAYS = -1;

    Kind kind = NO_ANSWER;
    // Which requests count: those that are or carry this call, or whose path begins so ("/pds/"). All if
    // empty.
    std::string call{};
    int nth = 1;   // the first that is hit, counted from now
    int times = 1; // how many of them in a row, or ALWAYS
    int code = 100;
    double seconds = 5;
};
}
