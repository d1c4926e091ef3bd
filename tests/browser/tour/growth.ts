import type { Tourist } from './Tourist';

const POWER = `classes.find('Player').in.clientAbility`;

/** Goods beside the materials, of which a veteran has enough. */
export async function give(player: Tourist, ...ids: number[]): Promise<void> {
  const rid = await player.read('classes.find("Player").in.rid');
  for (const id of ids) await player.ask(`test?rid=${rid}&word=addItem&numbers=[0,${id},1]`);
}

/** A tap that makes the hero stronger: by as much as `promise` says, where the window has such a text. */
export async function grow(player: Tourist, window: string, button: string, promise?: string): Promise<void> {
  const before = await player.read<number>(POWER);
  let gain: string | undefined;
  if (promise) {
    await player.sees(window);
    const text = await player.read<string>(`classes.find('UI').in.getUI('${window}').${promise}.text`);
    gain = /\+(\d+)/.exec(text)?.[1];
    if (!gain) throw new Error(`${window}, ${promise} promises nothing: ${text}`);
  }
  await player.tap(window, button);
  const now = gain ? `=== ${before + Number(gain)}` : `> ${before}`;
  await player.until(`power ${now} by ${window}, ${button}`, `${POWER} ${now}`);
}

/** Opens a window, and leaves it again. */
export async function visit(player: Tourist, from: string, button: string, window: string): Promise<void> {
  await player.tap(from, button);
  await leave(player, window);
}

export const leave = (player: Tourist, window: string) => player.tap(window, 'panelBottomView.closeBtn');

/** To the end of what a window scrolls. */
export async function scrollDown(player: Tourist, window: string, scroller: string): Promise<void> {
  await player.read(`(({ viewport, height }) => {
    viewport.scrollV = Math.max(0, viewport.contentHeight - height);
  })(classes.find('UI').in.getUI('${window}').${scroller})`);
}

/** The same tap leads into the city and out. Some windows lead back to it. */
async function change(player: Tourist, isCity: boolean): Promise<void> {
  const isThere = await player.read(`classes.find('UI').in.isOpen('HomeCityView')`);
  if (isThere !== isCity) await player.tap('HomeView', 'bottomMenuView.tabBar.rendererAt(0)');
}
export const toCity = (player: Tourist) => change(player, true);
export const toFight = (player: Tourist) => change(player, false);
