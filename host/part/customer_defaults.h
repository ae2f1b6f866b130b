#pragma once

#include <vector>

namespace Quor {

class UString;

// 0 when the key is unset.
int PMAN_ask_int(const char* key);

// 0.0 when unset.
double PMAN_ask_real(const char* key);

// Empty when unset.
std::vector<UString> PMAN_ask_string_list(const char* key);

// Leaves the preset value when the key is unset. The type is 1 for a real value, 2 for an integer.
void cdUIgetDefault(const char* key, int type, int zero, double& value);
void cdUIgetDefault(const char* key, int type, int zero, int& value);

}
