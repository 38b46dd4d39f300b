#pragma once

#include "platform/net/LocalServer.h"

#include <map>

namespace standin
{
class Tables;

// The files of all hosts: those written for one in `resources/web/<host>/`, what the build has made in
// `content/` beside the resources, and the texts that the table `locale` names.
class FileShelf
{
public:
    explicit FileShelf(const Tables& tables);

    platform::LocalServer::Response Serve(const platform::LocalServer::Request& request) const;

private:
    std::map<std::string, std::string> _texts; // by path
};
}
