import { PropUtils } from '#data/PropUtils';
import * as Events from '#framework/events';
import { classes, use } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import type { EquipSuitViewSkin } from '../skins';

/** Skins by type of the suit. All other suits use `EquipSuitViewSkin`. */
const SKINS: Readonly<Record<number, string>> = {
  3: 'RebirthSuitViewSkin',
  4: 'IntensifySuitViewSkin',
  5: 'GemSuitViewSkin',
  6: 'CastingSuitViewSkin',
  7: 'CameoSuitViewSkin',
  8: 'RuneSuitViewSkin',
  9: 'TalismanSuitViewSkin',
  13: 'GoddessSuitViewSkin',
};

/**
 * Settings for showing the current and the next level of the suit: prefix of the parts' names, property with the
 * data of the level, and style of the attributes.
 */
const SIDES = [
  { side: 'cur', level: 'curSuitLevelInfo', style: 47 },
  { side: 'next', level: 'nextSuitLevelInfo', style: 48 },
] as const;

export interface CommonSuitView extends Partial<Omit<PartsOf<typeof EquipSuitViewSkin>, 'panelBottomView'>> {}

/** Window with the attributes of a suit at the current and the next level. The parameter is the type of the suit. */
export class CommonSuitView extends DialogView<number | string> {
  static override skin = 'EquipSuitViewSkin';
  override autoClose = true;
  #type = 0;
  override commands = [Events.suitRaised];

  protected override onOpen(): void {
    this.#type = Number.parseInt(String(this.params), 10) || 0;
    this.skinName = SKINS[this.#type] ?? CommonSuitView.skin;
  }

  override command(...[, { type }]: Heard<this>): void {
    if (!type || type === this.#type) this.update();
  }

  override update(): void {
    const suit = use('SuitCon')?.sysInfo?.getSuitInfoByType(this.#type);
    if (!suit) return;
    this.currentState = suit.isFullLevel ? 'fullLevel_state' : 'notFullLevel_state';
    if (this.panelBottomView) {
      this.panelBottomView.titleIndex = this.#type;
      this.panelBottomView.title = suit.name;
    }
    for (const { side, level, style } of SIDES) {
      const info = suit[level];
      if (!info) continue;
      const name = this[`${side}NameTxt`];
      const condition = this[`${side}DescTxt`];
      const attributes = this[`${side}PropList`];
      const active = this[`${side}ActiveImg`];
      const inactive = this[`${side}NotActiveImg`];
      if (name) name.text = info.curName;
      if (condition) condition.markup = info.curConditionDesc;
      if (attributes) attributes.collection = PropUtils.addListDataStyle(info.curAtts, style);
      if (active) active.visible = info.isActive;
      if (inactive) inactive.visible = !info.isActive;
    }
    if (this.addPowerTxt) this.addPowerTxt.text = suit.addPowerNum;
  }
}

classes.register('CommonSuitView', CommonSuitView);
