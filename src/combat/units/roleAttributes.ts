import { AbilityUtils } from '#data/AbilityUtils';
import type { Prop } from '#data/PropUtils';
import { Functor } from '#platform/core/Functor';
import { Player } from '#player/Player';
import { mask, plain } from '../masked';
import { AddType } from '../Skill';
import type { Role } from './Role';

/**
 * Methods for the attributes of a unit. The attributes are sent by the server or calculated by the client.
 */
export const attributes = {
  /**
   * Updates all attributes. If they are from the server and `reset` is false, the unit keeps the same
   * percentage of health.
   */
  initProps(reset: boolean): void {
    if (this.useSvrProps) this.initSvrProps(reset);
    else this.initClientProps();
    this.updateLevel();
  },

  updateLevel(): void {},

  initSvrProps(reset: boolean): void {
    const { props } = this;
    // Removes the attributes that game features have given to this unit. The values from the server already
    // include these attributes.
    if (this.hold) Player.in?.delHero(this);
    const hp = props.gv('hp');
    const maxHp = props.gv('maxHp');
    if (reset) props.initProps();
    props.clearAllProps(this.nowProps);
    this.nowProps = this.svrProps;
    props.setAllProps(this.nowProps.map(({ name, value }) => ({ name, value: plain(value) })));
    this.buff.restoreAttributes();
    // Restores the previous percentage of health, because the new attributes have set the health to its
    // maximum.
    const share = maxHp ? hp / maxHp : 1;
    if (!reset) props.setPropValue('hp', this.isDead ? 0 : share * props.gv('maxHp'));
    // In some rooms, the server stores the health and sends it as `hp`.
    else if (this.hp > 0) props.setPropValue('hp', this.hp);
    this.skill.setAllSKillLv(this.svrSkillData, this.svrSkillList, this.svrBuffList);
    if (!this.isEntend) return;
    this.skill.applySelfBuffList(AddType.ENTERED);
    this.skill.applyOtherBuffList(AddType.ENTERED);
  },

  initClientProps(): void {
    const player = this.hold ? Player.in : undefined;
    player?.delHero(this);
    this.props.initProps();
    player?.addHero(this);
    this.buff.restoreAttributes();
    this.skill.setAllSKillLv([], [], []);
  },

  onSynHeroInfo(
    props: readonly { name: string; value?: number }[],
    skillData: readonly { id: number; level?: number }[],
    otherSkillList: string,
    otherBuffList: string,
  ): void {
    const isFirst = !this.useSvrProps;
    this.useSvrProps = true;
    const list: Prop[] = props.map(({ name, value = 0 }) => ({ name, value }));
    this.svrProps = list.map(({ name, value }) => ({ name, value: mask(value) }));
    this.serverAbility = AbilityUtils.calculateAttListAbility(list);
    this.svrSkillData = [...skillData];
    this.svrSkillList = Functor.parse(otherSkillList) ?? [];
    this.svrBuffList = Functor.parse(otherBuffList) ?? [];
    if (isFirst && this.scene && this.isDead && !this.isEntend) {
      // Without attributes, the unit had no health and couldn't enter the fight. It enters now.
      this.reset(true);
      this.onJoinScene(this.sceneEid, true);
      return;
    }
    this.initProps(isFirst || (!!this.scene && !this.scene.isLocalRoom));
    if (isFirst || !this.isDead) return;
    // The new attributes have set the health to its maximum, but the unit is dead.
    this.props.setPropValue('hp', 0);
    this.guise?.updateHp();
  },

  onSynProp(name: string, value: number): void {
    this.props.setProp(name, value);
  },
} satisfies ThisType<Role>;
export type Attributes = typeof attributes;
