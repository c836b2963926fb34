// The bridge's lines in the log. None of them may show what lets somebody in or proves a payment.
#pragma once

#include <exception>
#include <string>
#include <string_view>

namespace VelmorPlus::QXUtils
{
void Log(const std::string& msg);
void Log(const std::string& msg1, std::string_view jsonString); // laid out below the message, without its secrets
void LogWarning(const std::string& msg);
void LogError(const std::string& msg);
inline void LogError(const std::exception& exception) { LogError(exception.what()); }

std::string ArrangeJSON(std::string_view jsonStr); // one value a line

// The same text with "…" in place of tokens, codes and receipts. What is no whole JSON ends with the name of the first.
std::string WithoutSecrets(std::string_view text);
}
