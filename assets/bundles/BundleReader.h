#pragma once

#include "platform/bundle/Bundle.h"
#include "platform/time/Task.h"

// Opens files of bundles. None for one that is missing, can't be read or is damaged; a damaged one in
// the cache is deleted.
namespace game::BundleReader
{
std::shared_ptr<platform::Bundle> Open(const std::string& path);
// The frame doesn't wait for the disk.
platform::Task<std::shared_ptr<platform::Bundle>> OpenAsync(std::string path);
// Writes a bundle that comes with the game to a file, in the background. False if it is missing or
// damaged; throws if it can't be written.
platform::Task<bool> CopyPackaged(std::string url, std::string path);
}
