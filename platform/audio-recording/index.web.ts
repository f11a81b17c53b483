import { useState } from 'react';
import { type Recorder, type Recording, SILENCE_DB } from './types';

function decibelsOf(analyser: AnalyserNode) {
  const samples = new Float32Array(analyser.fftSize);
  analyser.getFloatTimeDomainData(samples);
  const power = samples.reduce((sum, sample) => sum + sample * sample, 0) / samples.length;
  return Math.max(SILENCE_DB, 10 * Math.log10(power));
}

function finish(media: MediaRecorder): Promise<Recording> {
  return new Promise((resolve) => {
    media.ondataavailable = ({ data: blob }) => {
      const name = blob.type.includes('mp4') ? 'recording.m4a' : 'recording.webm';
      resolve({ blob, name, type: blob.type, readInfo: async () => ({ size: blob.size }), discard() {} });
    };
    media.stop();
  });
}

function createRecorder(): Recorder {
  let stream: MediaStream | undefined;
  let session: { media: MediaRecorder; audio: AudioContext; analyser: AnalyserNode; startedAt: number } | undefined;

  return {
    // A browser asks by opening the microphone.
    async requestPermission() {
      try {
        stream = await navigator.mediaDevices.getUserMedia({ audio: true });
        return true;
      } catch (error) {
        if ((error as Error).name === 'NotAllowedError') return false;
        throw error;
      }
    },
    async setRecordingMode() {},
    async prepare() {},
    record() {
      if (!stream) throw new Error('The microphone is not open');
      const audio = new AudioContext();
      const analyser = audio.createAnalyser();
      audio.createMediaStreamSource(stream).connect(analyser);
      session = { media: new MediaRecorder(stream), audio, analyser, startedAt: performance.now() };
      session.media.start();
    },
    getStatus: () => ({
      isRecording: session?.media.state === 'recording',
      currentTime: session ? (performance.now() - session.startedAt) / 1000 : 0,
      decibels: session ? decibelsOf(session.analyser) : SILENCE_DB,
    }),
    async stop() {
      const recording = session?.media.state === 'recording' ? finish(session.media) : null;
      void session?.audio.close();
      for (const track of stream?.getTracks() ?? []) track.stop();
      stream = undefined;
      session = undefined;
      return recording;
    },
  };
}

export const useRecorder = (): Recorder => useState(createRecorder)[0];
