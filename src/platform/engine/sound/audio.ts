let context: AudioContext | undefined;

/** None where there is no Web Audio: all sounds are then silent, and over at once. */
export function audioContext(): AudioContext | undefined {
  if (context || !globalThis.AudioContext) return context;
  context = new AudioContext({ latencyHint: 'interactive' });
  // Browsers keep it silent until the player has touched the page, and phones again after a call.
  const resume = () => {
    if (context!.state !== 'running') void context!.resume().catch(() => {});
  };
  for (const gesture of ['pointerup', 'touchend', 'keydown'])
    globalThis.addEventListener?.(gesture, resume, true);
  return context;
}

/** Moves a volume within so many seconds. */
export function fadeTo({ gain, context }: GainNode, volume: number, seconds = 0): void {
  const now = context.currentTime;
  const { value } = gain;
  gain.cancelScheduledValues(now);
  gain.setValueAtTime(value, now);
  gain.linearRampToValueAtTime(volume, now + Math.max(0, seconds));
}
