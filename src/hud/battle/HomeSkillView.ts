/*
 * Chooses which skill buttons are shown, manages the switch for automatic skills and sends the
 * player's requests to the units. Most events lead to a deferred `update`, which rebuilds the list
 * and then calls `updateAutoState`; synchronized settings need only the latter. Taps and guides
 * share the same request methods, so these check themselves whether the slot, the unit and the
 * function exist. The state of the switch is kept in `SettingManager` for each scene type, not in
 * this view.
 */
import { ConstD } from '#data/ConstD';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { ItemTap } from '#platform/kit/List';
import { AbsoluteLayout } from '#platform/kit/layout/AbsoluteLayout';
import type { PartsOf } from '#platform/kit/skin';
import { NewFunction } from '#player/functions/NewFunction';
import { SettingManager } from '#player/SettingManager';
import { SceneManager } from '#scene/SceneManager';
import { mainRoom } from '#ui/ownRoomAgent';
import { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { AVATAR_SLOT, SKILL_SLOTS } from './skillSlots';
import type { HomeSkillSkin } from './skins';

/** Scale of the glow around the button for automatic skills. The glow is made for larger buttons. */
const GLOW = 0.7;
/** Positions of the skill buttons in pixels, by their index in `skillList`. */
const POINTS = [
  { x: 92, y: 124 },
  { x: 120, y: 31 },
  { x: 212, y: 0 },
  { x: 0, y: 124 },
];

export interface HomeSkillView extends PartsOf<typeof HomeSkillSkin> {}

/**
 * Contains the buttons for the ultimate skills of the player's units and for the transformation. Another
 * button turns automatic skills on or off.
 */
export class HomeSkillView extends View {
  static override skin = 'HomeSkillSkin';
  readonly #halo = new EffectSlot();
  override commands = [
    Events.settingsSynced,
    Events.petEntered,
    Events.periEntered,
    Events.stoicEntered,
    Events.avatarEntered,
    Events.serverSkillsChanged,
    Events.bossCalled,
  ];

  constructor() {
    super();
    this.touchEnabled = false;
  }

  protected override initUI(): void {
    this.skillList.layout = new AbsoluteLayout(POINTS);
  }

  protected override addUI(): void {
    super.addUI();
    const { autoBtn, transItem, skillList } = this;
    this.onTap(autoBtn, () => this.setSkillAutoState(autoBtn.selected));
    this.addL(transItem, 'tap', this.reqTrans);
    this.addL(skillList, 'itemTap', event => this.reqUseSkill((event.data as ItemTap<number>).item));
    this.regFunc(autoBtn, Feature.AUTOMATIC_SKILLS);
    this.regUI(autoBtn, 'ZJM-ZDSFAN');
    this.regUI(transItem, 'ZJM-VORN');
    this.regGuide('HomeSkillView.setSkillAutoState', this.setSkillAutoState);
    // Guides find these methods by the text of the key, which doesn't have to match the class that
    // registers them. Two keys lead to `reqTrans`.
    this.regGuide('HomeSkillItem.reqUseSkill', this.reqUseSkill);
    this.regGuide('HomeSkillItem.reqTrans', this.reqTrans);
    this.regGuide('HomeSkillItem.onTransItemTouchTap', this.reqTrans);
  }

  override command(...[code]: Heard<this>): void {
    if (code === Events.settingsSynced) this.updateAutoState();
    else this.later(this.update);
  }

  override update(): void {
    // `command` defers this method, so the player can have left the view or the room before it
    // runs.
    if (!this.isEntered || !SceneManager.in.room) return;
    // Object keys are strings, but slots are used as numbers. Positions depend on the index after
    // filtering: if the second slot is hidden, the third one moves to the second point, at 120,
    // 31.
    const slots = Object.keys(SKILL_SLOTS).map(Number).filter(isSlotShown);
    this.skillList.collection = slots;
    this.updateAutoState();
  }

  updateAutoState(): void {
    // Settings can be synchronized before the parts of the skin exist.
    if (!this.isReady) return;
    const { autoBtn } = this;
    const sceneType = SceneManager.in.sceneType;
    const room = mainRoom();
    // The avatar doesn't count. The switch needs at least one other unit that is present.
    const hasCompanion = Object.entries(SKILL_SLOTS).some(
      ([slot, { unit }]) => Number(slot) !== AVATAR_SLOT && unit(),
    );
    // In the main room the switch appears only during a boss fight. If `mainRoom` returns nothing,
    // that condition is dropped and the remaining three decide.
    autoBtn.visible =
      (!room || room.isBoss) &&
      !ConstD.isCity(sceneType) &&
      NewFunction.isOpen(Feature.AUTOMATIC_SKILLS) &&
      hasCompanion;
    autoBtn.selected = !!SettingManager.in?.getSkillAutoState(sceneType);
    autoBtn.effect.scaleX = autoBtn.effect.scaleY = GLOW;
    // A hidden switch can still be selected, so the halo depends on both.
    const isOn = autoBtn.visible && autoBtn.selected;
    this.#halo.show(autoBtn.effect, ConstD.getUIEffect('guangquan02/'), isOn ? 'idle' : undefined);
  }

  /**
   * Changes the setting for the current scene type only. The look of the button is set in
   * `updateAutoState`.
   */
  setSkillAutoState(on: boolean): void {
    SettingManager.in?.setSkillAutoState(SceneManager.in.sceneType, on);
  }

  reqUseSkill(slot: number): void {
    // Guides can name a slot that doesn't exist.
    if (!SKILL_SLOTS[slot]) return;
    const { funcId, absent } = SKILL_SLOTS[slot];
    const unit = SKILL_SLOTS[slot].unit();
    if (!unit) {
      // If the function is still closed, the request ends here. The message in `absent` is
      // therefore kept for players who have opened the function but have no unit.
      if (funcId && !NewFunction.isOpen(funcId, true)) return;
      // Reached with a unit as well: an avatar whose ultimate skill has level 0 gets a message
      // instead of a request.
      if (absent) Prompt.msgId(absent);
    } else if (slot === AVATAR_SLOT && !hasUltimate(unit)) Prompt.msgId('fight_skill_no_active');
    else unit.reqUseAoyiSkill();
  }

  reqTrans(): void {
    const avatar = SceneManager.in.getPlayerAvatar();
    // With an avatar the request goes to it directly. Otherwise the message about the missing one
    // appears only if the function is open.
    if (avatar) avatar.synTrans();
    else if (NewFunction.isOpen(Feature.WAR_SPIRITS, true)) Prompt.msgId('fight_no_trans_up_battle');
  }

  protected override removeUI(): void {
    this.#halo.dispose();
  }
}

/**
 * Without a unit the comparison is `undefined > 0`, which is false.
 */
const hasUltimate = (unit: any): boolean => unit?.skill.getSkillLevel(unit.aoyiSkillId) > 0;

/**
 * Returns whether a skill button is visible. A companion's button can be visible before the companion is in
 * the room.
 */
function isSlotShown(slot: number): boolean {
  const { unit, funcId } = SKILL_SLOTS[slot];
  // The avatar's button needs a skill level above 0. For the other slots a present unit is enough,
  // or a function that is announced in advance.
  if (slot === AVATAR_SLOT) return hasUltimate(unit());
  return !!unit() || NewFunction.isPreShow(funcId);
}

classes.register('HomeSkillView', HomeSkillView);
