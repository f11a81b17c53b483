package com.zelk.modules

import android.os.Build
import android.view.WindowInsetsController.APPEARANCE_LIGHT_NAVIGATION_BARS
import expo.modules.kotlin.functions.Queues
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

class NavigationBarModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("NavigationBar")

    // "dark" buttons are for a light app. Before Android 11 they follow the phone.
    AsyncFunction("setButtons") { style: String ->
      if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.R) {
        val appearance = if (style == "dark") APPEARANCE_LIGHT_NAVIGATION_BARS else 0
        appContext.throwingActivity.window.insetsController
          ?.setSystemBarsAppearance(appearance, APPEARANCE_LIGHT_NAVIGATION_BARS)
      }
    }.runOnQueue(Queues.MAIN)
  }
}
