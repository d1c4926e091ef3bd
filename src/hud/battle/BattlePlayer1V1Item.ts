/*
 * Draws one unit as a portrait with a health bar. Changes in health and deaths arrive as events
 * for any unit, and `command` passes on only those of the same player to `update`, which redraws
 * everything from the unit's current properties.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { classes, isA, type Of } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { sideState } from './sides';
import type { BattlePlayer1V1ItemSkin } from './skins';

export interface BattlePlayer1V1Item extends PartsOf<typeof BattlePlayer1V1ItemSkin> {}

/** Portrait and health bar of a unit. */
export class BattlePlayer1V1Item extends ItemView<Of<'Hero'>> {
  static override skin = 'BattlePlayer1V1ItemSkin';
  override commands = [Events.fightHealthChanged, Events.heroDied];

  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
  }

  override command(...[, data]: Heard<this>): void {
    // The event carries the player's `rid`, which a unit stores as `prid`. An event for one unit
    // therefore also updates the items of the player's other units.
    if (data && data.rid === this.data?.prid) this.update();
  }

  override update(): void {
    const unit = this.data;
    if (!unit) return;
    this.currentState = sideState(unit.scene, unit.side);
    this.updateImage(this.headIcon, headOf(unit));
    // The filter must be set to null for a living unit, because the item may have shown a dead one
    // before.
    this.headIcon.filters = unit.isDead ? FiltersUtils.GRAY_FILTER : null;
    this.hpBar.maximum = unit.props.gv('maxHp');
    // A dead unit gets an empty bar, whatever its `hp` property says.
    this.hpBar.value = unit.isDead ? 0 : unit.props.gv('hp');
  }
}

/**
 * Looks up the portrait by the kind of unit. Units that are neither avatar nor soldier get an
 * empty string, as do units without a picture in the tables.
 */
function headOf(unit: Of<'Hero'>): string {
  if (isA(unit, 'Avatar')) {
    return ConstD.getHeroHeadById(Data.getItem('AvatarData', unit.avatarId)?.heroIcon) ?? '';
  }
  if (isA(unit, 'Soldier')) {
    return ConstD.getSoldierHeadIconUrl(Data.getItem('SoldierData', unit.soldierId)?.head) ?? '';
  }
  return '';
}

classes.register('BattlePlayer1V1Item', BattlePlayer1V1Item);
