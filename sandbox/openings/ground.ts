/*
 * Builds the parameters of general windows from table rows, the player's data and made-up values.
 * Small helpers create items, tips and lookups, which the entries combine. Some helpers serve as
 * entries themselves or return one, others are called inside an entry. In both cases, the data is
 * read when a window opens.
 */
import { Data } from '#data/Data';
import { Item } from '#data/items';
import { PropUtils } from '#data/PropUtils';
import { Player } from '#player/Player';
import { TipVO } from '#ui/Tips';
import type { Openings } from './index';

const item = (id: number, num = 1) => Item.getItemObject(0, id, num);
/**
 * The count grows with the place in the list: three ids get 1, 5 and 9.
 */
const items = (...ids: number[]) => ids.map((id, index) => item(id, 1 + 4 * index));
const tip = (type: number, data: unknown, params?: unknown) => new TipVO(type, data, params);
/**
 * Returns a function, so the item isn't created until the tip opens.
 */
const itemTip = (id: number) => () => tip(10001, item(id));
const func = () => Player.in!._func!.getInfoById(40010);
const chapter = (id: number) => () => Player.in!.stageHelp!.getInfoById(id);
/**
 * Takes the first row whose `desc` isn't empty. Without such a row, `buffId` is undefined.
 */
const buff = () => ({ buffId: Data.getData('BuffDataNew').find(row => row.desc)?.id, buffLevel: 3 });
/**
 * Uses the `equipAtt` of item 2001 as the sample attributes.
 */
const attributes = () => PropUtils.getPropsByRandomAttId(Data.getItem('ItemData', 2001)?.equipAtt);

export const openings: Openings = {
  ItemBaseTip: itemTip(101),
  ItemUseTip: itemTip(201),
  ItemBoxTip: itemTip(403),
  ItemBoxTip2: itemTip(421),
  ItemBoxDropTip: itemTip(412),
  ItemEquipTip: itemTip(2001),
  ItemPromoteEquipTip: itemTip(3401),
  ItemActivationTip: itemTip(501),
  ItemResolveTip: itemTip(601),
  ItemJewelleryTip: itemTip(3801),
  // The table must have at least one row, because the `id` of the first one is read.
  SkillTip: () => tip(20001, { skillId: Data.getData('SkillDataNew')[0].id, skillLevel: 3 }),
  BuffTip: () => tip(30001, buff()),
  PromoteBuffTip: () => tip(30002, buff()),

  FuncWindow: func,
  FuncNewWindow: func,
  FuncNewItemWindow: () => item(511),
  FuncGetItemsWindow: () => items(101, 102, 403),
  GetRewardView: () => ({ items: items(101, 102, 403, 2001, 521) }),
  HomeTaskRewardView: () => ({ gold: 5000, exp: 1200 }),
  BattleResultView: () => ({ sceneeid: 0, sceneType: 1, result: 1, dropItems: items(101, 102, 2001) }),
  StageMapWindowView: chapter(1),
  StageHelpFailWindowView: chapter(2),
  // Passes ids here, unlike the next entry, which passes item objects.
  CommonRewardPreView: () => ({ itemId: [101, 102], dropId: [21, 41] }),
  RewardPreviewTips: () => ({ items: items(101, 102, 403) }),
  ChooseItemWindowTip: () => ({ data: item(411), num: 1 }),
  BuyMaterialWindow: () => ({ item: item(102), num: 20 }),
  BuyTimeWindow: () => ({ type: 1, price: 50, limitTime: 5, curTime: 3 }),
  BuyMaterialDungeonTimesLimitWindow: () => ({ price: 50, id: 1, name: '玄铁矿洞' }),
  WorldBossReliveView: () => ({ reliveTime: 30, moneyType: 1, moneyNumber: 20 }),
  IntroductionView: () => ({ title: '说明', content: '每日可挑战三次。\n胜者得宝箱一只。' }),
  CommonPropView: () => ({ propArr: attributes() }),
  HeroInfoTipsView: () => ({ title: '属性', firstTitle: '当前', firstAtt: attributes() }),
  CommonSuitView: () => 4,
  ShareView: () => ({
    commonData: { allY: -50, iconTop: 60, iconBottom: 60, stageEfctPoint: { x: 377, y: 773 } },
    iconData: {
      type: 'IShareView_ItemRenderer',
      data: buff(),
      itemRenderer: 'BuffIconItem',
      itemRendererSkinName: 'BuffIconItem_skin1',
    },
  }),
};
