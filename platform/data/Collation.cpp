/*
 * Orders UTF-8 strings as words with an ICU collator, which the constructor opens once according
 * to the device's language and every comparison uses.
 */
#include "platform/data/Collation.h"

#include "platform/device/DeviceInfo.h"

#include <unicode/ucol.h>

#include <stdexcept>

namespace platform
{
Collation::Collation()
{
    UErrorCode error = U_ZERO_ERROR;
    _collator = {ucol_open(DeviceInfo::Current().language == "Korean" ? "ko" : "", &error), ucol_close};
    if (U_FAILURE(error))
        throw std::runtime_error(std::string("No order of words: ") + u_errorName(error));
}

bool Collation::operator()(std::string_view earlier, std::string_view later) const
{
    UErrorCode error = U_ZERO_ERROR;
    // Equal words give false both ways, as sorting requires. Lengths are passed along, so the
    // views need no closing null.
    return ucol_strcollUTF8(_collator.get(), earlier.data(), static_cast<int32_t>(earlier.size()),
                            later.data(), static_cast<int32_t>(later.size()), &error) == UCOL_LESS;
}
}
