/*
 * Adapts the general unit display to NPCs: the body, its scale and the name come from the
 * configuration rows of the owner. The state of the owner decides whether the NPC is visible,
 * selectable and highlighted, and whether it has a health bar.
 */
import { ConstD } from '#data/ConstD';
import { classes, isA } from '#platform/core/classes';
import type { Npc } from '#scene/cities/Npc';
import { CUnit } from './CUnit';

export class GNpc extends CUnit {
  declare owner: Npc | undefined;

  override get hpSkinName(): string {
    return 'MonsterHpBarSkin';
  }

  protected override updateBeAttack(): void {
    const { isCollectionNpc, canBeAttack } = this.owner!;
    // An NPC for collecting gives (true, false), one that can be attacked (true, true) and any
    // other (false, true).
    this.setSelectable(isCollectionNpc || canBeAttack, !isCollectionNpc);
  }

  protected override createBody(): void {
    const { res, scaleX, scaleY } = this.owner?.npcResCfg ?? {};
    this.updateBody(ConstD.getHeroGuiseUrl(res));
    // A missing scale or a scale of 0 counts as 1, so the NPC can't shrink to nothing.
    this.scale.set(scaleX || 1, scaleY || 1);
  }

  override show(): void {
    const { owner } = this;
    // `isShowBattleNpc` matters only in a `City`. In other scenes, only death hides the NPC.
    const isShown = !isA(owner?.scene, 'City') || owner.scene.isShowBattleNpc;
    this.visible = isShown && !owner?.isDead;
    this.onSelectedChange();
  }

  override updateHp(): void {
    this.hpBar.updateNpcHp();
  }

  override showHp(): void {
    this.hpBar.visible = !!this.owner?.isRemoteBattle;
  }

  override updateName(): void {
    const { npcName, hideName } = this.owner?.npcCfg ?? {};
    this.nameTxt.text = npcName;
    this.nameTxt.visible = !hideName;
    this.updateUIPosition();
  }

  /**
   * Highlights the NPC while it is selected, unless players collect something from it. There are no buttons,
   * because the player walks to the NPC to interact.
   */
  override onSelectedChange(): void {
    this.glow(!!this.owner?.selected && !this.owner.isCollectionNpc);
  }
}

classes.register('com.GNpc', GNpc);
