package com.zelk.modules

import android.content.Context
import android.content.SharedPreferences
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

class AppGroupModule : Module() {
  private val preferences: SharedPreferences
    get() = (appContext.reactContext ?: throw Exceptions.ReactContextLost())
      .getSharedPreferences("companions", Context.MODE_PRIVATE)

  override fun definition() = ModuleDefinition {
    Name("AppGroup")

    AsyncFunction("setItem") { key: String, value: String ->
      preferences.edit().putString(key, value).apply()
    }

    AsyncFunction("removeItem") { key: String ->
      preferences.edit().remove(key).apply()
    }
  }
}
