/*
 * Supplies the window title and messages for breaking up equipment, singly or in bulk.
 */
import { messages, titles } from '../table';

export const windowTitles = titles({ ResolveView: '装备分解' });

export const texts = messages('分解', {
  resolve_set_auto_error: '激活月卡后方可自动分解',
  resolve_vip_btn_msg1: '批量分解',
  resolve_vip_btn_msg2: '一键分解',
});
