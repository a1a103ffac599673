#pragma once

#include <map>
#include <string>

// The bytes of a package with these files.
std::string zipOf(const std::map<std::string, std::string>& files);
