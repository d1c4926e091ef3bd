import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { SystemAlertManager } from '#ui/widgets/alerts/SystemAlertManager';
import type { Player } from './Player';

/** Seconds between two lines that show changed attributes. */
const PACE_SECONDS = 0.01;

export interface AttributeGain {
  readonly key: string;
  readonly value: number;
}

export interface Gains {
  /** Called once for each attribute that has changed. `old` is the value before the change. */
  onAttPropChange(key: string, old: number): void;
  checkPropQueue(): void;
}

/** Shows the player's attribute changes, one line after the other. */
export const gains: Gains & ThisType<Player> = {
  onAttPropChange(key, old) {
    const row = Data.getOppProp(key);
    if (!row || !this.hasArrived) return;
    const value = this.props.gv(key) - old;
    if (row.display && value) {
      this._propItems.push({ key, value });
      if (!this._timeId) this.checkPropQueue();
    }
    if (key === 'ability' && value) App.dispatch(Events.powerChanged, { now: this.clientAbility, old });
  },

  checkPropQueue() {
    const next = this._propItems.shift();
    this._timeId = 0;
    if (!next) return;
    this._timeId = this.addOnceTimer(PACE_SECONDS, () => {
      SystemAlertManager.instance.showPropValue(next.key, next.value);
      this.checkPropQueue();
    });
  },
};
