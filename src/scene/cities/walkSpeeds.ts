import { Data } from '#data/Data';

interface Speeds {
  readonly moveSpeedX?: number;
  readonly moveSpeedY?: number;
}

/** Returns the walking speed of a figure in pixels per step. The default is the speed of heroes. */
export function walkSpeeds(own: Speeds | undefined): { runSpeedx: number; runSpeedy: number } {
  const usual = Data.getSystemParam('HERO_MOVE_SPEED');
  const speed = (value: number | undefined, text: string | undefined) =>
    value || Number.parseInt(text ?? '', 10) || 0;
  return {
    runSpeedx: speed(own?.moveSpeedX, usual?.speedx),
    runSpeedy: speed(own?.moveSpeedY, usual?.speedy),
  };
}
