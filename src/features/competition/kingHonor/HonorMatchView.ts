import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { SECOND } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { KingHonor } from './KingHonor';
import type { HonorMatchViewSkin } from './skins';

// A simulated opponent is requested when between `LATEST` and `LATEST + EARLIER` seconds are left.
const LATEST = 10;
const EARLIER = 15;

export interface HonorMatchView extends PartsOf<typeof HonorMatchViewSkin> {}

/** Window that is open while the server searches for an opponent. */
export class HonorMatchView extends DialogView {
  static override skin = 'HonorMatchViewSkin';
  override commands = [Events.honorOpponentGone, Events.honorOpponentFound];
  #left = KingHonor.MATCH_TIME;
  #hasAsked = false;

  protected override addUI(): void {
    super.addUI();
    this.currentState = '1';
    this.autoClose = false;
    this.updateImage(this.bgImg, ConstD.getKingHonorBg('6', false));
    this.addCycle(SECOND, this.#tick);
    this.#tick();
  }

  protected override removeUI(): void {
    this.#left = KingHonor.MATCH_TIME;
    this.#hasAsked = false;
  }

  #tick(): void {
    this.#left = Math.max(0, this.#left - 1);
    const threshold = LATEST + Math.floor(EARLIER * Math.random());
    if (this.#left <= threshold && !this.#hasAsked) {
      this.#hasAsked = true;
      KingHonor.in?.reqKingHonorRobet();
    }
    this.waitTimeTxt.text = `${KingHonor.MATCH_TIME - this.#left}s`;
    this.expectedTimeTxt.text = `${this.#left}s`;
    if (this.#left) return;
    this.removeTask(this.hashCode);
    // The time is over without an opponent. From now on, a tap outside closes the window.
    this.autoClose = true;
  }

  override command(...[code]: Heard<this>): void {
    if (code === Events.honorOpponentGone) this.currentState = '2';
    this.close();
  }
}

classes.register('HonorMatchView', HonorMatchView);
