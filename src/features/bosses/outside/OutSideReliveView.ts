import { ConstD } from '#data/ConstD';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { Dialog } from '#framework/prompts/Dialog';
import { classes } from '#platform/core/classes';
import { SECOND } from '#platform/core/DateUtils';
import { isAwaiting } from '#platform/core/remote/answers';
import type { PartsOf } from '#platform/kit/skin';
import { Layer } from '#platform/views/LayerManager';
import { Player } from '#player/Player';
import { pay } from '#ui/common/pay';
import { UIView } from '#ui/UIView';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { headOf } from '#ui/widgets/icons/showHead';
import { bossRoom, OutSideCon } from './OutSideCon';
import type { OutSideInfo } from './OutSideInfo';
import type { OutSideReliveViewSkin } from './skins';

export interface OutSideReliveView extends PartsOf<typeof OutSideReliveViewSkin> {}

/**
 * Window that shows who has killed the player, and the price of reviving. When the countdown ends, the player
 * leaves the fight.
 */
export class OutSideReliveView extends UIView<ReturnType<OutSideInfo['getReliveInfo']>> {
  static override skin = 'OutSideReliveViewSkin';
  override layerIndex = Layer.DIALOG;
  override isDecision = true;
  readonly #glow = new EffectSlot();
  #count = 0;
  /** Number of paid revivals when the window was opened. */
  #revivals: number | undefined;

  protected override initUI(): void {
    this.costView.costForm_1 = '{$1}';
  }

  protected override addUI(): void {
    super.addUI();
    this.#count = (this.params?.reliveTime ?? 0) + 1;
    this.#revivals = bossRoom()?.reliveTime;
    this.onTap(this.closeBtn, this.#leave);
    this.onTap(this.reliveBtn, this.#pay);
  }

  override update(): void {
    if (!this.params) return;
    this.addCycle(SECOND, this.#tick);
    this.#tick();
    const room = bossRoom();
    if (room) {
      this.#glow.show(this.effectGrp, ConstD.getUIEffect('zhenwangjiesuan/'), 'zhenwangxunhuan');
      const killer = room.casterEidMap.get(Player.in?.rid ?? 0);
      const { rid = 0, name, icon = '' } = killer ?? {};
      this.killerTxt.text = killer ? Msg.getPHE('s_boss_battle_killer', playerText(name)) : '';
      // A killer without a player ID is the boss. Its `icon` is the address of a picture.
      this.updateImage(this.headImg, rid ? headOf({ icon: Number(icon) }) : `${icon}`);
    }
    this.costView.currencyId_1 = this.params.moneyType;
    this.costView.costNum_1 = this.params.moneyNumber;
  }

  #tick(): void {
    // Stops the countdown while the server handles a payment, and after a successful one. Otherwise the player could
    // leave the fight before the heroes are alive.
    if (isAwaiting(this.reliveBtn) || bossRoom()?.reliveTime !== this.#revivals) return;
    this.#count--;
    if (this.#count > 0) this.closeBtn.label = Msg.getPHE('s_boss_ui_fail', this.#count);
    else this.#leave();
  }

  #leave(): void {
    this.removeTask(this.hashCode);
    bossRoom()
      ?.getAgentByRid(Player.in?.rid ?? 0)
      ?.quit();
  }

  #pay(): void {
    if (!this.params) return;
    const { moneyType, moneyNumber: num } = this.params;
    pay(this, { currencyArr: { moneyType, num } }, { action: 'common_relive_now' }, () =>
      OutSideCon.in?.reqSBossRelive(),
    );
  }

  protected override removeUI(): void {
    Dialog.withdraw(this);
    this.#glow.dispose();
  }
}

classes.register('OutSideReliveView', OutSideReliveView);
