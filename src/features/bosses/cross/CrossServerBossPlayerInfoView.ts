/*
 * Shows the details of one opponent and lets the player attack that opponent in the current city.
 * Both steps depend on agents in the city, which `agentOf` looks up anew at each use, as the
 * opponent can leave or start a fight while the window is open. The button tests the target's
 * state first, and then sends the attack through the player's own agent.
 */
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { CityAgent } from '#scene/agents/CityAgent';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import { UIView } from '#ui/UIView';
import { showHead } from '#ui/widgets/icons/showHead';
import type { PlayerDetail } from './CrossBossCon';
import type { CrossServerBossPlayerInfoViewSkin } from './skins';

/** Returns the agent of the player `rid` in the current city. */
function agentOf(rid: number | undefined): CityAgent | undefined {
  // A missing `rid` is looked up as 0. The `instanceof` test turns anything but a `CityAgent` into
  // `undefined`, so callers need no casts.
  const agent: unknown = SceneManager.in.city?.getAgentByRid(rid ?? 0);
  return agent instanceof CityAgent ? agent : undefined;
}

export interface CrossServerBossPlayerInfoView extends PartsOf<typeof CrossServerBossPlayerInfoViewSkin> {}

/** Window with the details of an opponent from the ranking, and a button that starts an attack. */
export class CrossServerBossPlayerInfoView extends UIView<PlayerDetail> {
  static override skin = 'CrossServerBossPlayerInfoViewSkin';
  override centerOffsetV = UI.PANEL_COMMON_OFFSETV;

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.challengeBtn, this.#challenge);
  }

  override update(): void {
    const { params } = this;
    // Nothing is filled in unless the player has an agent in the current city.
    if (!params || !agentOf(Player.in?.rid)) return;
    showHead(this.headIcon, { icon: params.icon });
    this.nameTxt.text = params.name;
    this.vipItem.data = params.vipLevel;
    this.levelTxt.text = `Lv.${params.level}`;
    this.idTxt.text = params.rid;
    this.partyTxt.text = params.partyName;
    this.abilityTxt.text = params.ability;
    this.rankTxt.text = params.rank;
    this.hurtTxt.text = params.hurt;
    this.totalHurtTxt.text = params.totalHurt;
  }

  #challenge(): void {
    const own = agentOf(Player.in?.rid);
    if (!this.params || !own) return;
    const target = agentOf(this.params.rid);
    // The first match wins. The missing target must be tested first, since the other two tests
    // read its fields.
    let refusal = '';
    if (!target) refusal = 'battle_target_disappear';
    else if (target.fighting) refusal = 'battle_target_in_fighting';
    else if (target.isDead) refusal = 'battle_target_die';
    if (refusal) {
      Prompt.msgId(refusal);
      return;
    }
    // The window closes right after the request, without waiting for an answer.
    own.hall.doAgent(this.params.rid);
    own.clearLastTarget();
    this.close();
  }
}

classes.register('CrossServerBossPlayerInfoView', CrossServerBossPlayerInfoView);
