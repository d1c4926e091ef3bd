import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { Functor } from '#platform/core/Functor';
import type { Group } from '#platform/kit/Group';
import { assets } from '#platform/resources/assets';
import { beginShow, FLOWING, GAINS, isHintNew, isOnRoad, isQuiet, noteNews, seesFight } from '#ui/inTurn';
import { spokenBands } from '#ui/spoken';
import { UI } from '#ui/UI';
import { UIView } from '#ui/UIView';
import { LINE_LIFE, type LineColumn } from './LineColumn';
import { column, placeAtWindow } from './places';
import { SystemAlertItem } from './SystemAlertItem';

const WHITE = 0xffffff;
/** Milliseconds in which all that a deed brings has arrived, and between two looks at whether something else shows. */
const REST = 300;
/** How long one gain shows before the next one. */
const [SHOWS, BRIEFLY] = [1000, 800];
/** What was gained is news for so long. */
const WAITS = 8000;
const VICTORY = 1;

/** What somebody has gained. */
export interface Gain {
  /** In markup. */
  readonly itemColorName: string;
  readonly num: number;
  /** Its picture. */
  readonly icon?: string;
  /** Monsters leave it: that is told on the road. */
  readonly isLoot?: boolean;
  /** It was won behind a window: it is told when he is back on the road, however late, and whatever else he sees meanwhile. */
  readonly isMissed?: boolean;
}

/** Whoever sees his prizes in a window needn't read of them again. */
export const seesPrizes = () => UI.in.opened.some(view => view instanceof UIView && view.tellsGains);

export const isCelebrating = () => (use('GameStatic')?.specialUICount ?? 0) > 0;

/** Nothing is told before the curtain of a scene that loads. */
export const isLoading = () => use('GameStatic')?.enteredMap === false;

interface Held extends Gain {
  until: number;
}

/**
 * What the player gains comes behind all else that a deed has brought, one thing after the other: on the road in lines,
 * and while a window is open in the bar of its title.
 */
export class GainNews {
  readonly #held = new Map<string, Held>();
  readonly #line = SystemAlertItem.create();
  readonly #holder = column({ horizontalCenter: 0 });
  #delay = 0;
  /** What stands at the window, and since when. */
  #told: { readonly key: string; readonly gain: Gain; readonly since: number } | undefined;

  /** `makeRoom` lets the lines keep clear of words; `isTaken` tells whether something else stands in their place. */
  constructor(
    private readonly root: Group,
    private readonly lines: LineColumn,
    private readonly makeRoom: () => void,
    private readonly isTaken: () => boolean,
  ) {
    this.#line.visible = false;
    this.#holder.addChild(this.#line);
    root.addChild(this.#holder);
    App.addL(Events.windowOpened, () => {
      if (seesPrizes()) this.#forget();
      // Nor does it shine on in the dark in which something is celebrated.
      else if (!UI.in.isFree) this.giveWay();
    });
    // The fallen boss has left it before his eyes.
    App.addL(Events.battleOver, ({ result }) => {
      if (result !== VICTORY) return;
      this.#forget(({ isLoot }) => isLoot || seesFight());
    });
  }

  /** One line stands at the window. */
  get isTelling(): boolean {
    return this.#line.visible;
  }

  /** Something that he has gained at a window is told there, or is about to be. */
  get isAtWindow(): boolean {
    const isHeld = [...this.#held.values()].some(({ isLoot }) => !isLoot);
    return this.isTelling || (isHeld && !!placeAtWindow(this.root.stage!));
  }

  /** The same things are told as one, but what a chest holds isn't counted with what monsters leave meanwhile. */
  add(gain: Gain): void {
    const { isLoot, isMissed, itemColorName, icon } = gain;
    if (seesPrizes() && !isMissed) return;
    this.#hold(`${isLoot} ${isMissed} ${itemColorName}`, gain);
    // Its picture is on the way meanwhile.
    if (icon) assets.getAsset(icon, () => {}, this);
    this.#delay ||= Functor.delay(() => this.#next(), REST);
    // Hints wait for what he has won himself.
    if (!isLoot) beginShow(2 * REST, GAINS);
  }

  #hold(key: string, gain: Gain): void {
    const num = gain.num + (this.#held.get(key)?.num ?? 0);
    const until = gain.isMissed ? Number.POSITIVE_INFINITY : engineTime() + WAITS;
    this.#held.set(key, { ...gain, num, until });
  }

  /** Such as he sees or has seen elsewhere. */
  #forget(isSeen: (gain: Gain) => unknown = () => true): void {
    for (const [key, gain] of this.#held) if (!gain.isMissed && isSeen(gain)) this.#held.delete(key);
  }

  /** He sees it elsewhere, with this name. */
  forget(name: string): void {
    for (const [key, { itemColorName }] of this.#held) if (itemColorName === name) this.#held.delete(key);
  }

  clear(): void {
    clearTimeout(this.#delay);
    this.#delay = 0;
    this.#line.visible = false;
    this.#held.clear();
  }

  /** Something else needs its place at the window, or that closes. Who has hardly read the line reads it again. */
  giveWay(): void {
    if (!this.#line.visible || !this.#told) return;
    const { key, gain, since } = this.#told;
    this.#line.visible = false;
    if (engineTime() - since < SHOWS / 2) this.#hold(key, gain);
  }

  #next(): void {
    this.#delay = 0;
    this.#line.visible = false;
    const { isFree } = UI.in;
    // Some windows show them only after a while.
    if (seesPrizes()) this.#forget();
    const now = engineTime();
    const isTaken = this.isTaken();
    const isMute = isTaken || (!isFree && !placeAtWindow(this.root.stage!));
    for (const [key, held] of this.#held) {
      // Where there is no place for it now, he hears of it later.
      if (isMute && !held.isLoot) held.until = Math.max(held.until, now + WAITS);
      else if (now > held.until) this.#held.delete(key);
    }
    const [key, gain] = [...this.#held].find(([, { isLoot }]) => !isLoot || seesFight()) ?? [];
    // At a window he sees nothing of the fight; what he brings from elsewhere is told when he is back.
    const isCalm =
      !isCelebrating() &&
      !isLoading() &&
      !isTaken &&
      (!isFree || (isQuiet(...FLOWING) && isOnRoad() && !spokenBands().length && !isHintNew()));
    const isTold = gain && isCalm && this.#tell(gain);
    if (isTold) {
      this.#held.delete(key!);
      this.#told = { key: key!, gain, since: now };
    }
    if (isTold) beginShow(LINE_LIFE, GAINS);
    if (isTold && !gain.isLoot) noteNews();
    // A title's bar has room for one line, so they are quick there.
    const shows = isFree || this.#held.size < 2 ? SHOWS : BRIEFLY;
    if (this.#held.size || isTold) this.#delay = Functor.delay(() => this.#next(), isTold ? shows : REST);
  }

  #tell({ itemColorName, num, icon }: Gain): boolean {
    const text = Msg.getPHE('prompt_item_gain') + itemColorName + (num >= 1 ? ` x ${num}` : '');
    if (UI.in.isFree) {
      this.makeRoom();
      this.lines.add(text, WHITE, icon);
      return true;
    }
    const place = placeAtWindow(this.root.stage!);
    if (!place) return false;
    Object.assign(this.#holder, place);
    this.#line.show(text, WHITE, icon);
    return true;
  }

  /** Windows come and go under it. */
  keepPlace(): void {
    if (!this.#line.visible) return;
    const place = !UI.in.isFree && this.root.stage && placeAtWindow(this.root.stage);
    if (place) Object.assign(this.#holder, place);
    else this.giveWay();
  }
}
