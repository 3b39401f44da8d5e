// Reports to the analytics service. Only one edition sends any: the App Store's own channel on iPhones.
#pragma once

#include "engine/Json.h"

#include <string>
#include <string_view>

class NativeHost;

namespace SDKTKData {

void bind(NativeHost*);

void onStart();  // Decides for the whole run whether anything is sent.
void onRegister(const std::string& account);
void onCreateRole(const std::string& name);
void onLogin(const std::string& account);
void onPlaceOrder(const Json& order);
void onPay(const Json& order);
void onOrderPaySucc(const Json& order);
void onCustEvent(int number);
std::string getDeviceId();
std::string getTkID();

}
