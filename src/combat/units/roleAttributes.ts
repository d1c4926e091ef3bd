import { AbilityUtils } from '#data/AbilityUtils';
import type { Prop } from '#data/PropUtils';
import { use } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import { mask, plain } from '../masked';
import type { Role } from './Role';

/** Attributes of a unit, sent by the server or computed by the client. */
export const attributes = {
  /** Updates all attributes. Keeps the share of health, unless `reset` is true. */
  initProps(reset: boolean): void {
    if (this.useSvrProps) this.initSvrProps(reset);
    else this.initClientProps();
    this.updateLevel();
  },

  updateLevel(): void {},

  initSvrProps(reset: boolean): void {
    const { props } = this;
    // The server's values already include the player's growth.
    if (this.hold) use('Player')?.delHero(this);
    const hp = props.gv('hp');
    const maxHp = props.gv('maxHp');
    if (reset) props.initProps();
    props.clearAllProps(this.nowProps);
    this.nowProps = this.svrProps;
    props.setAllProps(this.nowProps.map(({ name, value }) => ({ name, value: plain(value) })));
    this.buff.addAgain();
    // The new attributes have filled the health up, also that of a dead unit.
    const share = maxHp ? hp / maxHp : 1;
    if (!reset) props.setPropValue('hp', this.isDead ? 0 : share * props.gv('maxHp'));
    // If the server keeps the health, its value counts.
    else if (this.hp > 0) props.setPropValue('hp', this.hp);
    this.skill.setAllSKillLv(this.svrSkillData, this.svrSkillList, this.svrBuffList);
    if (!this.isEntend) return;
    this.skill.applySelfBuffList(1);
    this.skill.applyOtherBuffList(1);
  },

  initClientProps(): void {
    const player = this.hold ? use('Player') : undefined;
    player?.delHero(this);
    this.props.initProps();
    player?.addHero(this);
    this.buff.addAgain();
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
    const list: Prop[] = (props ?? []).map(({ name, value = 0 }) => ({ name, value }));
    this.svrProps = list.map(({ name, value }) => ({ name, value: mask(value) }));
    this.serverAbility = AbilityUtils.calculateAttListAbility(list);
    this.svrSkillData = [...(skillData ?? [])];
    this.svrSkillList = Functor.parse(otherSkillList) ?? [];
    this.svrBuffList = Functor.parse(otherBuffList) ?? [];
    if (isFirst && this.scene && this.isDead && !this.isEntend) {
      // The unit entered without any health, and starts only now.
      this.reset(true);
      this.onJoinScene(this.sceneEid, true);
      return;
    }
    this.initProps(isFirst || (!!this.scene && !this.scene.isLocalRoom));
    if (isFirst || !this.isDead) return;
    // The new attributes have filled the health up.
    this.props.setPropValue('hp', 0);
    this.guise?.updateHp();
  },

  onSynProp(name: string, value: number): void {
    this.props.setProp(name, value);
  },
} satisfies ThisType<Role>;
export type Attributes = typeof attributes;
