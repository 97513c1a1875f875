/** An announcement or an offer, the same for every country. */
export interface News {
  /**
   * Tells the entries apart, so a new one needs an id that none of the others has.
   */
  id: string;
  /** "I" for an announcement, "P" for an offer. */
  notifyType: 'I' | 'P';
  /** How long ago it came out, and how long it is good for. */
  hoursAgo: number;
  /**
   * A number of days and not a date, so nothing in the list itself goes out of date; the reader
   * has to set it against a clock.
   */
  daysLeft: number;
  /** A page of the carrier. */
  path?: string;
  /** Title and text by language; the text may hold markup and line feeds. */
  texts: Record<string, readonly [title: string, description: string]>;
}

/**
 * English and Dutch are there for all four entries, but German and Spanish are missing for
 * "customs", and "first-shipment" has no French either. Looking up a missing language gives
 * undefined, so a reader needs a fallback, for which English serves as long as new entries have it
 * too. Announcements stand before offers, which is not the order of age: the hours run 5, 80, 26,
 * 200. Whoever wants the latest first has to sort. The line feed and the bold markup in
 * "opening-hours" are part of the text, so showing it as plain text would leave the tags visible.
 */
export const NEWS: readonly News[] = [
  {
    id: 'opening-hours',
    notifyType: 'I',
    hoursAgo: 5,
    daysLeft: 20,
    texts: {
      en: ['Service points open longer', 'Most service points are now open <b>until 20:00</b>.\nThe map shows the hours of yours.'],
      de: ['Annahmestellen länger geöffnet', 'Die meisten Annahmestellen sind jetzt <b>bis 20 Uhr</b> offen.\nDie Karte zeigt die Zeiten.'],
      es: ['Más horas de apertura', 'La mayoría de los puntos abren ahora <b>hasta las 20:00</b>.\nEl mapa muestra el horario.'],
      fr: ['Des horaires élargis', 'La plupart des points relais ouvrent <b>jusqu’à 20 h</b>.\nLa carte indique les horaires.'],
      nl: ['Servicepunten langer open', 'De meeste servicepunten zijn nu <b>tot 20.00 uur</b> open.\nOp de kaart staan de tijden.'],
    },
  },
  {
    id: 'customs',
    notifyType: 'I',
    hoursAgo: 80,
    daysLeft: 60,
    texts: {
      en: ['New customs forms', 'Parcels that leave the customs area need a commodity code for each item. The app helps you find it.'],
      fr: ['Nouveaux documents de douane', 'Chaque article doit avoir un code de marchandise. L’application vous aide à le trouver.'],
      nl: ['Nieuwe douaneformulieren', 'Elk artikel heeft een goederencode nodig. De app helpt u die te vinden.'],
    },
  },
  {
    id: 'weekend',
    notifyType: 'P',
    hoursAgo: 26,
    daysLeft: 7,
    path: '/pages/offers',
    texts: {
      en: ['10% off at the weekend', 'Ship on Saturday or Sunday and pay 10% less.'],
      de: ['10 % Rabatt am Wochenende', 'Wer samstags oder sonntags verschickt, zahlt 10 % weniger.'],
      es: ['10 % menos el fin de semana', 'Envíe el sábado o el domingo y pague un 10 % menos.'],
      fr: ['10 % de réduction le week-end', 'Expédiez le samedi ou le dimanche et payez 10 % de moins.'],
      nl: ['10% korting in het weekend', 'Verstuur op zaterdag of zondag en betaal 10% minder.'],
    },
  },
  {
    id: 'first-shipment',
    notifyType: 'P',
    hoursAgo: 200,
    daysLeft: 90,
    texts: {
      en: ['Your first pickup is free', 'Book a courier in the app: the first time is on us.'],
      nl: ['Uw eerste afhaling is gratis', 'Boek een koerier in de app: de eerste keer betalen wij.'],
    },
  },
];
