/*
 * Judges the last failure by the row that error_msgs has for its code. Ask before another answer
 * replaces the error.
 */
#include "server/api/calls/Refused.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "server/model/ServerModel.h"
#include "server/statics/Statics.h"
#include "server/statics/service/ErrorMsgs.h"

namespace game
{
bool request::WasRefused()
{
    using ServerStatics::ErrorMsgs;
    const auto& error = ServerModel::Instance().error();
    if (!error)
        return false;
    const auto row = Statics::Instance().error_msgs.Find(QelExtensionMethod::ToInt(error->code));
    // A code without a row counts as refused.
    return !row || row->type != static_cast<int>(ErrorMsgs::Type::SHOWPOPUP_RETRY);
}
}
