import type { VideoFrame } from './videoFrame';

const LONGEST_SIDE = 480;

export async function drawVideoFrame(address: string): Promise<VideoFrame> {
  const video = document.createElement('video');
  // A browser has a picture to give only once it has gone to a place in the video.
  await new Promise((onseeked, onerror) => {
    Object.assign(video, { onseeked, onerror, crossOrigin: '', muted: true, src: address });
    video.currentTime = 0.1;
  });
  const scale = Math.min(1, LONGEST_SIDE / Math.max(video.videoWidth, video.videoHeight));
  const size = { width: video.videoWidth * scale, height: video.videoHeight * scale };
  const canvas = Object.assign(document.createElement('canvas'), size);
  canvas.getContext('2d')?.drawImage(video, 0, 0, size.width, size.height);
  video.removeAttribute('src');
  video.load();
  return canvas.toDataURL('image/jpeg');
}
