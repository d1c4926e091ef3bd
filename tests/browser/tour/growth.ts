import type { Tourist } from './Tourist';

const POWER = `classes.find('Player').in.clientAbility`;

/**
 * Gives the player one item for each ID. Materials for upgrades aren't needed, because the player already has enough.
 */
export async function give(player: Tourist, ...ids: number[]): Promise<void> {
  for (const id of ids) await player.command('addItem', 0, id, 1);
}

/**
 * Taps a button and waits until the player's power has risen. `promise` is the path of a text that shows the increase.
 * If `promise` is given, the power has to rise by exactly the shown number.
 */
export async function grow(player: Tourist, window: string, button: string, promise?: string): Promise<void> {
  const before = await player.read<number>(POWER);
  let gain: string | undefined;
  if (promise) {
    await player.sees(window);
    const text = await player.read<string>(`classes.find('UI').in.getUI('${window}').${promise}.text`);
    gain = /\+(\d+)/.exec(text)?.[1];
    if (!gain) throw new Error(`${window}, ${promise} should contain an amount such as +12, but is: ${text}`);
  }
  await player.tap(window, button);
  const now = gain ? `=== ${before + Number(gain)}` : `> ${before}`;
  await player.until(`power ${now} by ${window}, ${button}`, `${POWER} ${now}`);
}

/** Scrolls to the end of a window's content. */
export async function scrollDown(player: Tourist, window: string, scroller: string): Promise<void> {
  await player.read(`(({ viewport, height }) => {
    viewport.scrollV = Math.max(0, viewport.contentHeight - height);
  })(classes.find('UI').in.getUI('${window}').${scroller})`);
}
