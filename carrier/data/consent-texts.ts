/** A consent page without the consents that people may refuse has no texts for them. */
export interface ConsentPage {
  title: string;
  /** What is collected, what for, for how long, and that it may be refused. */
  data: readonly string[];
  /**
   * The chat page has none in either language, so check for it before showing the optional part.
   */
  optional?: OptionalConsents;
  refuse: string;
  agree: string;
}

/**
 * The first pair in providers holds the headings of the two columns, and the companies follow.
 * Sorting or filtering the list must leave that pair in front.
 */
interface OptionalConsents {
  agreeToAll: string;
  heading: string;
  purpose: string;
  /** Who works with the data for Trevik, and what they do. */
  providers: readonly (readonly [string, string])[];
  /**
   * This consent is for using the data to choose offers and the next one for sending them. They
   * are separate, so a person can give one without the other.
   */
  marketing: string;
  advertising: string;
}

interface Language {
  /** Above what must be agreed to. */
  required: string;
  privacy: string;
  /**
   * Looking up an unknown page gives undefined. Both languages hold the same three names; a page
   * added to one alone would be missing in the other, because the fallback to English goes by
   * language and not by page.
   */
  pages: Partial<Record<string, ConsentPage>>;
}

const ENGLISH_CONSENTS: OptionalConsents = {
  agreeToAll: 'I agree to everything',
  heading: 'Your choice',
  purpose: 'With these consents we choose offers that fit you and send them by e-mail and as notifications, until you take them back.',
  providers: [
    ['Company', 'What it does for us'],
    ['Haldor Mail', 'sends our e-mails'],
    ['Quenby Data', 'finds out which offers fit'],
  ],
  marketing: 'Trevik may use my data to choose offers for me (optional)',
  advertising: 'Trevik may send me offers (optional)',
};

/**
 * This matches the English object member by member, with the same providers in the same order. A
 * change of meaning in one belongs in the other too.
 */
const KOREAN_CONSENTS: OptionalConsents = {
  agreeToAll: '모두 동의합니다',
  heading: '선택 동의',
  purpose: '동의하시면 고객님께 맞는 혜택을 골라 이메일과 알림으로 보내 드립니다. 동의는 언제든지 철회하실 수 있습니다.',
  providers: [
    ['수탁 업체', '위탁 업무'],
    ['Haldor Mail', '이메일 발송'],
    ['Quenby Data', '맞춤 혜택 분석'],
  ],
  marketing: '맞춤 혜택을 위한 개인정보 이용에 동의합니다 (선택)',
  advertising: '광고성 정보 수신에 동의합니다 (선택)',
};

/**
 * Spread into a page, this sets the optional part and both buttons at once. The shipment and
 * registration pages share the one object inside it, so an edit shows on both. The chat page
 * writes its own buttons instead.
 */
const ENGLISH_CHOICE = { optional: ENGLISH_CONSENTS, refuse: 'Cancel', agree: 'I agree and consent' };
const KOREAN_CHOICE = { optional: KOREAN_CONSENTS, refuse: '취소', agree: '동의합니다' };

/**
 * These serve every code but 'ko'. KR, whose settings switch on the registration and chat
 * consents, offers ko and en, so both languages matter there.
 */
const ENGLISH: Language = {
  required: 'Needed for this service',
  privacy: 'Trevik may collect and use my data as described here (required)',
  pages: {
    common_consent_details: {
      title: 'Your data for this shipment',
      data: [
        'What: names, addresses, phone numbers and e-mail addresses of sender and receiver',
        'What for: to pick your shipment up, to clear it through customs and to deliver it',
        'How long: three years after the delivery',
        'You may say no. Then we can’t carry this shipment.',
      ],
      ...ENGLISH_CHOICE,
    },
    registration_consent_details: {
      title: 'Your data as a member',
      data: [
        'What: name, e-mail address, mobile number, password, country and language',
        'What for: to keep your account and to show you your shipments',
        'How long: until you delete your account',
        'You may say no. Then we can’t offer you an account, but you can go on as a guest.',
      ],
      ...ENGLISH_CHOICE,
    },
    liveChat_consent_details: {
      title: 'Your data in the chat',
      data: [
        'What: your name, your e-mail address and what you write',
        'What for: to answer you',
        'How long: one year after the chat',
        'You may say no. Then we can’t chat, but you can call us.',
      ],
      refuse: 'No',
      agree: 'Yes',
    },
  },
};

/**
 * The periods named here are those of the English pages: three years, until the account is
 * deleted, and one year. consentTexts compares the whole code, so 'ko-KR' would get English.
 */
const KOREAN: Language = {
  required: '필수 동의',
  privacy: '위와 같은 개인정보 수집 및 이용에 동의합니다 (필수)',
  pages: {
    common_consent_details: {
      title: '배송을 위한 개인정보 수집 및 이용',
      data: [
        '수집 항목: 발송인과 수취인의 이름, 주소, 전화번호, 이메일 주소',
        '이용 목적: 화물의 집하, 통관 및 배송',
        '보유 기간: 배송 완료 후 3년',
        '동의를 거부하실 수 있으며, 이 경우 화물을 배송해 드릴 수 없습니다.',
      ],
      ...KOREAN_CHOICE,
    },
    registration_consent_details: {
      title: '회원 가입을 위한 개인정보 수집 및 이용',
      data: [
        '수집 항목: 이름, 이메일 주소, 휴대전화 번호, 비밀번호, 국가, 언어',
        '이용 목적: 계정 관리 및 배송 내역 제공',
        '보유 기간: 회원 탈퇴 시까지',
        '동의를 거부하실 수 있으며, 이 경우 회원 가입은 할 수 없지만 비회원으로 이용하실 수 있습니다.',
      ],
      ...KOREAN_CHOICE,
    },
    liveChat_consent_details: {
      title: '채팅 상담을 위한 개인정보 수집 및 이용',
      data: [
        '수집 항목: 이름, 이메일 주소, 상담 내용',
        '이용 목적: 문의에 대한 답변',
        '보유 기간: 상담 후 1년',
        '동의를 거부하실 수 있으며, 이 경우 채팅 대신 전화로 문의하실 수 있습니다.',
      ],
      refuse: '아니요',
      agree: '예',
    },
  },
};

/** In Korean, and in English for everybody else. */
export const consentTexts = (languageCd: string): Language => (languageCd === 'ko' ? KOREAN : ENGLISH);
