let context: AudioContext | undefined;

/** Returns the audio context, or undefined without Web Audio. Sounds then end immediately. */
export function audioContext(): AudioContext | undefined {
  if (context || !globalThis.AudioContext) return context;
  context = new AudioContext({ latencyHint: 'interactive' });
  // Browsers suspend the context until the first touch. Phones suspend it again after a call.
  const resume = () => {
    // A failure is ignored, because the next touch tries again.
    if (context!.state !== 'running') void context!.resume().catch(() => {});
  };
  for (const gesture of ['pointerup', 'touchend', 'keydown'])
    globalThis.addEventListener?.(gesture, resume, true);
  return context;
}

/** Changes a volume gradually within `seconds`. */
export function fadeTo({ gain, context }: GainNode, volume: number, seconds = 0): void {
  const now = context.currentTime;
  const { value } = gain;
  gain.cancelScheduledValues(now);
  gain.setValueAtTime(value, now);
  gain.linearRampToValueAtTime(volume, now + Math.max(0, seconds));
}
