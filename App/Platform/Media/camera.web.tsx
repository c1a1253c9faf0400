import { useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';
import { logError } from '../log';
import type * as phone from './camera';

export const Camera: typeof phone.Camera = ({ onCodeScanned, style }) => {
  const video = useRef<HTMLVideoElement>(null);
  const onCode = useEffectEvent(onCodeScanned);
  useEffect(() => {
    const abortController = new AbortController();
    if (video.current) {
      scanQrCodes(video.current, (text) => onCode(text), abortController.signal).catch((error) => {
        if (!abortController.signal.aborted) logError('opening the camera', error);
      });
    }
    return () => abortController.abort();
  }, []);
  return (
    <View style={style}>
      <video ref={video} muted playsInline style={styles.video} />
    </View>
  );
};

async function scanQrCodes(
  video: HTMLVideoElement,
  onCode: (text: string) => void,
  signal: AbortSignal,
) {
  const { QRCamera, QRCanvas } = await import('qr/dom.js');
  // Scan the whole picture, not only its center: the frame that the app shows for the code isn't centered.
  const canvas = new QRCanvas({}, { cropToSquare: false });
  const stream = await navigator.mediaDevices.getUserMedia({ video: VIDEO_CONSTRAINTS });
  const camera = new QRCamera(video, stream);
  try {
    // Wait for the first video frame, otherwise the library switches to a slower method permanently.
    await video.play();
    while (!signal.aborted) {
      const text = await camera.readFrame(canvas, true);
      if (typeof text === 'string' && !signal.aborted) onCode(text);
      await new Promise(requestAnimationFrame);
    }
  } finally {
    // Don't call `camera.stop()`: it also overwrites all image buffers with zeros, which blocks the page for seconds.
    for (const track of stream.getTracks()) track.stop();
  }
}

const VIDEO_CONSTRAINTS = {
  facingMode: 'environment',
  width: { ideal: 1280 },
  height: { ideal: 720 },
};

const styles = { video: { width: '100%', height: '100%', objectFit: 'cover' } } as const;

({ Camera }) satisfies typeof phone;
