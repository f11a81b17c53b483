package com.zelk.modules

import android.content.Context
import android.media.AudioManager
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

class AudioFocusModule : Module() {
  private val audio: AudioManager
    get() = (appContext.reactContext ?: throw Exceptions.ReactContextLost())
      .getSystemService(Context.AUDIO_SERVICE) as AudioManager

  // The system knows by it whose focus is given back.
  private val listener = AudioManager.OnAudioFocusChangeListener {}

  // The functions that have replaced these need Android 8.
  @Suppress("DEPRECATION")
  override fun definition() = ModuleDefinition {
    Name("AudioFocus")

    AsyncFunction("take") {
      audio.requestAudioFocus(listener, AudioManager.STREAM_MUSIC, AudioManager.AUDIOFOCUS_GAIN_TRANSIENT_EXCLUSIVE)
    }

    AsyncFunction("giveBack") {
      audio.abandonAudioFocus(listener)
    }
  }
}
