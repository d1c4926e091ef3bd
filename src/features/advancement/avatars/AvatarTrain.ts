import { Data } from '#data/Data';
import { Feature } from '#data/features';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { isRefused, refuses } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { pauseTaps } from '#platform/core/remote/answers';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { ExteriorData } from '#player/growth/ExteriorData';
import { GivenAtts } from '#player/growth/GivenAtts';
import { GrowthCom } from '#player/growth/GrowthCom';
import type { TrackMove } from '#player/growth/LevelTrack';
import type { Hero } from '#player/HeroCom';
import { mergeAtts } from '#player/items/atts';
import type { RedCheck } from '#player/PlayerCom';
import { RedManager } from '#ui/red/RedManager';
import { AvatarTrainInfo } from './AvatarTrainInfo';
import type { avatarCalls } from './calls';

/**
 * Exterior that was activated, upgraded or put on, with its `ExteriorType`. If an exterior was taken off,
 * `exteriorId` is 0.
 */
export interface ExteriorEvent {
  readonly exteriorId: number;
  readonly type: number;
}

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.avatarGraded]: TrackMove;
    [Events.fashionWon]: ExteriorEvent;
    [Events.fashionRaised]: ExteriorEvent;
    [Events.fashionWorn]: ExteriorEvent;
    [Events.avatarSkillOpened]: undefined;
  }
}

/** Exteriors of type 3 aren't listed in a window. Their attributes are added to those of types 1 and 2. */
export const ExteriorType = { WEAPON: 1, FASHION: 2, OTHER: 3, SPIRIT: 4 } as const;

/** Codes of the red points on the activation button and the upgrade button, by exterior type. */
export const EXTERIOR_RED: Readonly<Record<number, { readonly activate: number; readonly upgrade: number }>> =
  {
    [ExteriorType.WEAPON]: { activate: 31_404, upgrade: 31_405 },
    [ExteriorType.FASHION]: { activate: 31_406, upgrade: 31_407 },
  };
/** Red point of the page that raises the avatar's grade. */
export const TRAINING = 31_200;

/**
 * Avatars and exteriors of the player. The exteriors of spirits are stored here as well, but the component of
 * the spirits updates them.
 */
export class AvatarTrain extends GrowthCom implements Handles<typeof avatarCalls> {
  protected override readonly funcId = Feature.AVATAR_TRAINING;
  protected override readonly redChecks: readonly RedCheck[] = [
    [TRAINING, () => !!this.getAvatarInfo()?.checkGradeUp()],
    ...Object.values(EXTERIOR_RED).flatMap(({ activate, upgrade }): RedCheck[] => [
      [activate, id => this.#can(id, 'checkActiveExterior')],
      [upgrade, id => this.#can(id, 'checkUpLevelExterior')],
    ]),
  ];
  readonly #grade = new GivenAtts<{ atts: Prop[] }>(this, { atts: 'Ava_gra_{0}' });
  readonly #exp = new GivenAtts<{ atts: Prop[] }>(this, { atts: 'Ava_gra_exp_{0}' });
  readonly exteriorAtt = new GivenAtts<{ atts: Prop[] }>(this, { atts: 'Ava_exter_id_{0}_{1}' });
  protected override readonly given = [this.#grade, this.#exp, this.exteriorAtt];

  readonly items = new Map<number, AvatarTrainInfo>();
  readonly exteriorItems = new Map<number, ExteriorData>();
  /** Exteriors by the item that activates them. */
  readonly #byItem = new Map<number, ExteriorData>();
  /**
   * ID of the exterior in the last request. The window selects this exterior again after the list has been
   * sorted.
   */
  curExteriorId = 0;
  /** ID of the skill that the last change of the player's level has unlocked. 0 if no skill was unlocked. */
  curActiveSkillId = 0;

  override onCreate(): void {
    for (const row of Data.getData('AvatarData')) this.items.set(row.id, new AvatarTrainInfo(row));
    for (const row of Data.getData('ExteriorData')) {
      const exterior = new ExteriorData(row);
      this.exteriorItems.set(row.id, exterior);
      this.#byItem.set(exterior.activationItem, exterior);
    }
    this.triggerRedTip();
    this.refreshAllHero();
    super.onCreate();
  }

  override onDestroy(): void {
    this.items.clear();
    this.curActiveSkillId = 0;
    super.onDestroy();
  }

  getAvatarInfo(avatarId = this.owner.upAvatarId): AvatarTrainInfo | undefined {
    return this.items.get(avatarId);
  }
  getExteriorInfo(id: number): ExteriorData | undefined {
    return this.exteriorItems.get(id);
  }
  getItemMap(itemId: number): ExteriorData | undefined {
    return this.#byItem.get(itemId);
  }
  getExteriorsByType(type: number): ExteriorData[] {
    return this.#ofTypes([type])
      .filter(({ showDay }) => showDay)
      .sort((a, b) => a.sort(a, b));
  }
  #ofTypes(types: readonly number[]): ExteriorData[] {
    return [...this.exteriorItems.values()].filter(({ type }) => types.includes(type));
  }

  #can(id: number, check: 'checkActiveExterior' | 'checkUpLevelExterior'): boolean {
    return !!this.getExteriorInfo(id)?.[check](false);
  }

  /** Checks the red points of exteriors even if the avatar feature is locked. */
  override triggerRedTip(): void {
    for (const [code] of this.redChecks) {
      if (code !== TRAINING || this.isOpen(false)) RedManager.addCheckType(code);
    }
  }

  // Attributes of all exteriors

  allExteriorAtt(types: readonly number[]): Prop[] {
    return mergeAtts(...this.#ofTypes(types).map(({ levelAtt }) => levelAtt));
  }
  exteriorPropTip() {
    return this.#propTip(ExteriorType.WEAPON, ExteriorType.FASHION, ExteriorType.OTHER);
  }
  spiritExteriorPropTip() {
    return this.#propTip(ExteriorType.SPIRIT);
  }
  #propTip(...types: number[]) {
    return { propArr: this.allExteriorAtt(types), title: Msg.getPHE('avatar_exterior_total_prop') };
  }

  // Requests

  avatarUpGradeAll(flag = 0): void {
    const avatar = this.isOpen() && this.getAvatarInfo();
    if (!avatar || refuses([avatar.isFull, 'common_max_lv'])) return;
    const send = () => {
      pauseTaps();
      this.owner.hall.avatarUpGradeAll(flag);
    };
    const price = avatar.getLevelInfo(avatar.grade)?.priceOf(avatar.restSteps);
    if (avatar.checkGradeUp()) send();
    else if (price) {
      this.pay(price, { key: 'avatarUpGradeAll', action: 'hero_up_level_all', hideNum: !!flag }, send);
    }
  }

  reqActiveFashion(id: number, type: number): void {
    const exterior = this.getExteriorInfo(id);
    if (!exterior || refuses([exterior.isActive, 'war_spirit_exterior_already_active'])) return;
    this.curExteriorId = id;
    const { activeCostId: itemId, activeCostNum: num } = exterior;
    this.pay({ itemId, num }, {}, () => this.owner.hall.reqActiveFashion(id, type));
  }

  reqLvUpFashion(id: number, type: number): void {
    const exterior = this.getExteriorInfo(id);
    if (!exterior?.curLevelInfo) return;
    const { isActive, isFull, levelCostId: itemId, levelCostNum: num } = exterior;
    if (refuses([!isActive, 'war_spirit_exterior_not_active'], [isFull, 'war_spirit_exterior_full_level'])) {
      return;
    }
    const price = { itemId, num };
    this.pay(price, { key: 'reqLvUpFashion' }, () => this.owner.hall.reqLvUpFashion(id, type));
  }

  /** Puts on the exterior `id`. If `id` is 0, takes off the exterior `offId`. */
  reqUpBattleFashion(id: number, type: number, offId = 0): void {
    const exterior = this.getExteriorInfo(id);
    if (id && (!exterior || refuses([exterior.isSelect, 'war_spirit_exterior_already_battle']))) return;
    this.curExteriorId = id || offId;
    this.owner.hall.reqUpBattleFashion(id, type);
  }

  // Answers

  onAvatarUpGrade(ret: number, grade: number, exp: number): void {
    const avatar = isRefused(ret) ? undefined : this.getAvatarInfo();
    if (!avatar) return;
    const { grade: oldLevel, exp: oldExp } = avatar;
    // The new grade applies to all avatars, because the player can change the avatar.
    for (const each of this.items.values()) {
      each.exp = exp;
      if (grade !== each.grade) each.grade = grade;
    }
    if (grade !== oldLevel) this.#grade.replace({ atts: avatar.gradeAtt });
    this.#exp.replace({ atts: avatar.expAtt });
    this.triggerRedTip();
    App.dispatch(Events.avatarGraded, { oldLevel, oldExp, newLevel: grade, newExp: exp });
  }

  onLoadFashions(fashions: readonly Struct<'Fashion'>[]): void {
    for (const { id, lv } of fashions) {
      const exterior = this.getExteriorInfo(id);
      if (exterior) exterior.level = lv;
    }
    this.on_battleweaponId(0);
    this.on_battlefashionId(0);
    this.refreshAllHero();
  }

  onActiveFashion(ret: number, id: number, type: number): void {
    if (isRefused(ret)) return;
    const exterior = this.getExteriorInfo(id);
    if (exterior) exterior.level = 1;
    this.#onGrown(Events.fashionWon, id, type);
  }

  onLvUpFashion(ret: number, id: number, type: number): void {
    if (isRefused(ret)) return;
    const exterior = this.getExteriorInfo(id);
    if (exterior) exterior.level++;
    this.#onGrown(Events.fashionRaised, id, type);
  }

  #onGrown(
    code: typeof Events.fashionWon | typeof Events.fashionRaised,
    exteriorId: number,
    type: number,
  ): void {
    this.updateexteriorAtt(exteriorId);
    this.triggerRedTip();
    App.dispatch(code, { exteriorId, type });
  }

  onUpBattleFashion(ret: number, exteriorId: number, type: number): void {
    if (!isRefused(ret)) App.dispatch(Events.fashionWorn, { exteriorId, type });
  }

  // Changes of the player's properties

  on_battleweaponId(oldId: number): void {
    this.#wear(oldId, this.owner.battleweaponId);
  }
  on_battlefashionId(oldId: number): void {
    this.#wear(oldId, this.owner.battlefashionId);
  }
  #wear(oldId: number, newId: number): void {
    const previous = this.getExteriorInfo(oldId);
    const next = this.getExteriorInfo(newId);
    if (previous) previous.isSelect = false;
    if (next) next.isSelect = true;
  }

  onLevelChange(oldLevel: number, newLevel: number): void {
    const opened = new Map([...this.items].map(([id, each]) => [id, each.onLevelChange(oldLevel, newLevel)]));
    this.curActiveSkillId = opened.get(this.owner.upAvatarId) ?? 0;
    if (this.curActiveSkillId) App.dispatch(Events.avatarSkillOpened);
  }

  // Attributes of heroes

  override onPropsAdd(): void {
    const avatar = this.getAvatarInfo();
    this.#grade.keep(avatar && { atts: avatar.gradeAtt });
    this.#exp.keep(avatar && { atts: avatar.expAtt });
    for (const { id, levelAtt } of this.exteriorItems.values()) this.exteriorAtt.keep({ atts: levelAtt }, id);
  }

  override addProps(hero: Hero): void {
    if (this.getAvatarInfo()) super.addProps(hero);
  }
  override delProps(hero: Hero): void {
    if (this.getAvatarInfo()) super.delProps(hero);
  }

  updateexteriorAtt(id: number): void {
    const exterior = this.getExteriorInfo(id);
    if (exterior) this.exteriorAtt.replace({ atts: exterior.levelAtt }, id);
  }

  /**
   * Does nothing when a game feature is unlocked or locked, because exteriors always add their attributes.
   */
  override onPropsRefreshByFunc(): void {}
}

classes.register('com.AvatarTrain', AvatarTrain);
