import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import type { Player } from './Player';

/** Between one floating number and the next. */
const PACE_SECONDS = 0.01;
/** What one deed changes comes piece by piece, and an attribute is told of once. */
const DEED_SECONDS = 0.2;

export interface AttributeGain {
  readonly key: string;
  readonly value: number;
}

export interface Gains {
  /** The player's own store tells of each attribute once a frame. */
  onAttPropChange(key: string, old: number): void;
  checkPropQueue(): void;
}

/** Shows what the player has gained or lost in attributes, one number after the other. */
export const gains: Gains & ThisType<Player> = {
  onAttPropChange(key, old) {
    const row = Data.getOppProp(key);
    if (!row || !this.hasArrived) return;
    const value = this.props.gv(key) - old;
    // Over a loading screen nobody would know what they are about.
    if (row.display && value && use('GameStatic')?.enteredMap) {
      const sum = value + (this._propItems.find(each => each.key === key)?.value ?? 0);
      this._propItems = this._propItems.filter(each => each.key !== key);
      if (sum) this._propItems.push({ key, value: sum });
      this._timeId ||= this.addOnceTimer(DEED_SECONDS, () => this.checkPropQueue());
    }
    if (key === 'ability' && value) App.dispatch(Events.powerChanged, { now: this.clientAbility, old });
  },

  checkPropQueue() {
    const next = this._propItems.shift();
    this._timeId = 0;
    if (!next) return;
    this._timeId = this.addOnceTimer(PACE_SECONDS, () => {
      use('SystemAlertManager')?.showPropValue(next.key, next.value);
      this.checkPropQueue();
    });
  },
};
