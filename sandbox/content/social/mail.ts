/*
 * Declares the mail feature: its city icon, red points, pictures, titles and messages. The
 * function ID 64_034 occurs in the opening and in both red points, and must be the same in all of
 * them.
 */
import { functions, group, messages, redPoints, titles } from '../table';

const CITY = 2;

export const opening = functions([
  {
    id: 64_034,
    name: '邮件',
    picture: 'envelope',
    level: 1,
    description: '江湖书信，随到随取。',
    isShowType: [],
    at: 'cityFoot',
    order: 40,
  },
]);

/** Red points of the icon for mails, and of its window. */
export const points = redPoints([
  { code: 10_015, under: CITY, funcIdList: [64_034] },
  { code: 11_500, under: 10_015, funcIdList: [64_034] },
]);

export const pictures = group('ui_pages', {
  mail_parcel: 'assets/res/ui/mail/mail_parcel.png',
  mail_parcel_open: 'assets/res/ui/mail/mail_parcel_open.png',
});

export const windowTitles = titles({ MailView: '邮件', MailWindow: '书信' });

/**
 * The texts ending in `_null` cover a letter without content or title, and `mail_too_much` covers
 * a full mailbox of the receiver.
 */
export const texts = messages('邮件', {
  common_remaining_time_2: '剩余{$0}',
  mail_full: '邮箱已满，新的邮件要等腾出位置才能收到。现在去整理吗？',
  mail_send_name_is_system: '系统',
  mail_text_null: '信中还没有写下一个字',
  mail_title_null: '请为书信取一个标题',
  mail_no_receiver: '查无此人，书信无处可寄',
  mail_too_much: '对方的邮箱已经装不下了',
});
