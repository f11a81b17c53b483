package com.zelk.modules

import android.util.Base64
import expo.modules.kotlin.functions.Coroutine
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import kotlinx.coroutines.Dispatchers
import kotlinx.coroutines.withContext
import java.net.DatagramPacket
import java.net.DatagramSocket
import java.net.InetAddress

private const val LARGEST_ANSWER = 512

class DatagramModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("Datagram")

    // Sends one packet and resolves to the first that comes back, both as Base64.
    AsyncFunction("exchange") Coroutine { packet: String, host: String, port: Int, timeoutMs: Int ->
      // All modules share the thread that calls this, so it mustn't wait there.
      withContext(Dispatchers.IO) { exchange(packet, host, port, timeoutMs) }
    }
  }
}

private fun exchange(packet: String, host: String, port: Int, timeoutMs: Int): String {
  val content = Base64.decode(packet, Base64.DEFAULT)
  val answer = DatagramPacket(ByteArray(LARGEST_ANSWER), LARGEST_ANSWER)
  DatagramSocket().use { socket ->
    socket.soTimeout = timeoutMs
    socket.send(DatagramPacket(content, content.size, InetAddress.getByName(host), port))
    socket.receive(answer)
  }
  return Base64.encodeToString(answer.data, 0, answer.length, Base64.NO_WRAP)
}
