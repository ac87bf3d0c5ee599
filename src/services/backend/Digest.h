#pragma once
#include <string>
#include <string_view>

// SHA-256 in hexadecimal. The backend keeps only this of what opens an account.
std::string Digest(std::string_view text);
