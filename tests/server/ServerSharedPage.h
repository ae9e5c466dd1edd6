#pragma once

#include <functional>
#include <string>

// The page behind a shared link: the words of its row in "share", or those that the link names, with its picture.
// `told`: what the link tells under a name, "image" or "key".
std::string SharedPage(const std::string& shareId, const std::function<std::string(const char* name)>& told);
