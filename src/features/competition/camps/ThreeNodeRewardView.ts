/*
 * Finds a node by the two window parameters and shows the first item of its `timeDrop` group. If
 * the node or the item is missing, the content is hidden and the texts aren't touched.
 */
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import type { ThreeNodeRewardViewSkin } from './skins';

export interface ThreeNodeRewardView extends PartsOf<typeof ThreeNodeRewardViewSkin> {}

/**
 * Window with the reward that players get for staying at a node of the city, and the time between two
 * rewards.
 */
export class ThreeNodeRewardView extends DialogView<{ threeId: number; nodeId: number }> {
  static override skin = 'ThreeNodeRewardViewSkin';
  override autoClose = true;

  override update(): void {
    const { threeId = 0, nodeId = 0 } = this.params ?? {};
    // Node IDs count from 1: node 3 is `data[2]`. The default 0 reads index -1, which gives
    // undefined and so no reward.
    const node = Data.getItem('AreaBattleData', threeId)?.data[nodeId - 1];
    const [item] = DropGroupUtils.getAllDropItems(node?.timeDrop ?? 0);
    // Set before the return, so that a node without a reward can't leave an earlier item on
    // display.
    this.contentGrp.visible = !!item;
    if (!node || !item) return;
    const name = item.itemColorName;
    this.itemIcon.data = item;
    this.nameTxt.markup = name;
    this.numTxt.markup = Msg.getPHE('threecity_reward_num_msg', node.time ?? 0);
    this.descTxt.markup = Msg.getPHE('threecity_reward_desc_msg', name);
  }
}

classes.register('ThreeNodeRewardView', ThreeNodeRewardView);
