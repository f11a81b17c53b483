/*
 * Plays one clip in two ways: with controls, sound and progress, and as a silent loop. In the
 * first, `status` decides whether the player is paused, and the player's end and error events
 * write back to it, so button, text and playback follow one value. The loop keeps no state and
 * pauses when reduced motion is on.
 */
import { Video } from '@platform/video';
import type { VideoHandle } from '@platform/video/types';
import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { Button } from '../../controls/buttons/Button';
import { ProgressBar } from '../../controls/steppers/ProgressBar';
import { useReducedMotion } from '../../motion/reduced-motion';
import { Specimen } from '../frame/Specimen';
import { serviceUrl } from './demo-service';
import { Actions, Frame, Outcome } from './parts';

const CLIP = serviceUrl('/static/media/skyline.mp4');
/**
 * The keys also define the type of `status`, so a new state needs its text here first.
 */
const STATUS_TEXTS = {
  paused: 'Paused',
  playing: 'Playing',
  ended: 'The video has ended',
  failed: 'We couldn’t play this video',
};

export default function VideoPage() {
  // Needed just for seeking; playing, pausing and muting go through props.
  const video = useRef<VideoHandle>(null);
  const [status, setStatus] = useState<keyof typeof STATUS_TEXTS>('paused');
  const [isMuted, setMuted] = useState(false);
  // A fraction from 0 to 1: 5 seconds into a 20-second clip gives 0.25. While the duration is 0 or
  // not a number it stays 0, which avoids a useless division.
  const [progress, setProgress] = useState(0);
  const isMotionReduced = useReducedMotion();
  const isPlaying = status === 'playing';

  // After the end the position is still at the end, so it goes back to 0 before playback resumes.
  // A failed video can't get here, because the button is disabled then.
  function togglePlayback() {
    if (status === 'ended') video.current?.seekTo(0);
    setStatus(isPlaying ? 'paused' : 'playing');
  }

  return (
    <>
      <Specimen title="With sound and progress">
        <Frame height={200}>
          <Video
            ref={video}
            uri={CLIP}
            accessibilityLabel="The sun sets over the city"
            isPaused={!isPlaying}
            isMuted={isMuted}
            onProgress={({ currentTime, duration }) => setProgress(duration ? currentTime / duration : 0)}
            onEnd={() => setStatus('ended')}
            onError={() => setStatus('failed')}
            style={StyleSheet.absoluteFill}
          />
        </Frame>
        <ProgressBar accessibilityLabel="Playback" progress={progress} />
        <Actions>
          <Button
            content={isPlaying ? 'Pause' : 'Play'}
            leftIcon={isPlaying ? 'pause-fill' : 'play-fill'}
            isDisabled={status === 'failed'}
            onPress={togglePlayback}
          />
          <Button content={isMuted ? 'Unmute' : 'Mute'} color="secondary" onPress={() => setMuted(!isMuted)} />
          <Outcome>{STATUS_TEXTS[status]}</Outcome>
        </Actions>
      </Specimen>
      <Specimen title="A muted loop, as behind a header">
        <Frame height={140}>
          <Video uri={CLIP} isMuted isLooping isPaused={isMotionReduced} style={StyleSheet.absoluteFill} />
        </Frame>
      </Specimen>
    </>
  );
}
