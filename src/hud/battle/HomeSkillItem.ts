/*
 * Draws one skill button from its entry in `SKILL_SLOTS`, which supplies the unit, the icon for
 * the locked state and the events that matter. `update` redraws the whole button and ends by
 * passing the cooldown to `CoolDown`; `command` picks the smallest refresh for an event. Units are
 * fetched from the slot each time and never stored, so a unit that has left or been replaced isn't
 * kept here.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import type { EventCode } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { CoolDown } from './CoolDown';
import { AVATAR_SLOT, SKILL_SLOTS } from './skillSlots';
import type { HomeSkillItemSkin } from './skins';

/** Width and height of the button in pixels. */
const SIZE = 85;
/** Scale of the glow, which is made for larger buttons. */
const GLOW = 0.75;

export interface HomeSkillItem extends PartsOf<typeof HomeSkillItemSkin> {}

/**
 * Button that uses the ultimate skill of a unit, with the remaining cooldown. `data` is the key in
 * `SKILL_SLOTS`.
 */
export class HomeSkillItem extends ItemView<number> {
  static override skin = 'HomeSkillItemSkin';
  /**
   * The list contains the events of all slots because it is created before the button knows its
   * `data`. `command` sorts out those of other slots.
   */
  override commands: EventCode[] = [
    Events.skillCooling,
    Events.functionOpened,
    Events.skillUsed,
    Events.serverSkillsChanged,
    ...Object.values(SKILL_SLOTS).flatMap(({ events }) => events),
  ];
  #coolDown: CoolDown | undefined;
  readonly #used = new EffectSlot();

  constructor() {
    super();
    // `CoolDown` reads the width of the button when `initUI` creates it, so the size is set before
    // that.
    this.width = this.height = SIZE;
    this.touchChildren = false;
  }

  protected override initUI(): void {
    this.#coolDown = new CoolDown(this, GLOW);
  }

  get #slot() {
    return SKILL_SLOTS[this.data];
  }

  override update(): void {
    if (!this.#slot) return;
    this.regUI(this, `ZJM-JN${this.data}`);
    const { lockedIcon } = this.#slot;
    const unit = this.#slot.unit();
    // The button for the avatar keeps the slot's own icon even when it is unlocked. Other buttons
    // show the unit's portrait.
    const icon = unit && this.data !== AVATAR_SLOT ? unit.header : lockedIcon;
    this.lockGroup.visible = !unit;
    this.unlockGroup.visible = !!unit;
    this.updateImage(this.heroIcon, ConstD.getBattleHeadById(icon));
    if (!unit) this.#used.dispose();
    this.updateSkillCd(unit, unit?.aoyiSkillId);
  }

  updateSkillCd(unit: any, skillId: number): void {
    if (!unit) {
      // Without a unit, the cover and the glow of the previous one are removed.
      this.#coolDown?.end();
      return;
    }
    // `getCD` gives the remaining time, which is added to the engine's clock: 3000 left at 10000
    // ends at 13000. If the table has no `cd`, 0 is passed and `CoolDown` uses those 3000 as the
    // whole cooldown.
    const { cd = 0 } = Data.getSpecialSkillLvItem(skillId, unit.skill.getSkillLevel(skillId));
    this.#coolDown?.show(cd, engineTime() + unit.skill.getCD(skillId));
  }

  playUseEffect(): void {
    this.#used.playOnce(this.effect, ConstD.getSkillEffectUrl('jinengkuang'), 'jinengkuang_fankui');
  }

  override command(...[code, data]: Heard<this>): void {
    const slot = this.#slot;
    if (!slot) return;
    // The events reach the buttons of all units, so the entity ID must match. An event without a
    // `skillId` matches any skill of the unit. Without a unit the result is false.
    const isOwn = ({ eid, skillId }: { eid: number; skillId?: number }) => {
      const unit = slot.unit();
      return unit?.$eid === eid && (skillId === undefined || skillId === unit.aoyiSkillId);
    };
    if (code === Events.skillCooling) {
      if (isOwn(data)) this.updateSkillCd(slot.unit(), data.skillId);
    } else if (code === Events.skillUsed) {
      if (isOwn(data)) this.playUseEffect();
    } else if (code === Events.serverSkillsChanged) {
      if (this.data === AVATAR_SLOT && isOwn(data)) this.update();
    } else if (code === Events.functionOpened) {
      if (data.id === slot.funcId) this.update();
    } else if (slot.events.includes(code)) this.update();
  }

  protected override removeUI(): void {
    this.#coolDown?.dispose();
    this.#used.dispose();
  }
}

classes.register('HomeSkillItem', HomeSkillItem);
