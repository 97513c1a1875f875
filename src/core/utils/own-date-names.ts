/**
 * Months, weekdays (Sunday first), their short names and the halves of the day in the languages whose dates Chrome and Android's web view
 * can't write. Their months are never shortened: "жел", for December in Kazakh, means wind.
 */
export const OWN_DATE_NAMES: Partial<Record<string, readonly [months: string, weekdays: string, weekdaysShort: string, halves: string]>> = {
  bs: [
    'januar,februar,mart,april,maj,juni,juli,august,septembar,oktobar,novembar,decembar',
    'nedjelja,ponedjeljak,utorak,srijeda,četvrtak,petak,subota',
    'ned,pon,uto,sri,čet,pet,sub',
    'prijepodne,popodne',
  ],
  is: [
    'janúar,febrúar,mars,apríl,maí,júní,júlí,ágúst,september,október,nóvember,desember',
    'sunnudagur,mánudagur,þriðjudagur,miðvikudagur,fimmtudagur,föstudagur,laugardagur',
    'sun.,mán.,þri.,mið.,fim.,fös.,lau.',
    'f.h.,e.h.',
  ],
  kk: [
    'қаңтар,ақпан,наурыз,сәуір,мамыр,маусым,шілде,тамыз,қыркүйек,қазан,қараша,желтоқсан',
    'жексенбі,дүйсенбі,сейсенбі,сәрсенбі,бейсенбі,жұма,сенбі',
    'жс,дс,сс,ср,бс,жм,сб',
    'AM,PM',
  ],
  mk: [
    'јануари,февруари,март,април,мај,јуни,јули,август,септември,октомври,ноември,декември',
    'недела,понеделник,вторник,среда,четврток,петок,сабота',
    'нед.,пон.,вто.,сре.,чет.,пет.,саб.',
    'претпл.,попл.',
  ],
  sq: [
    'janar,shkurt,mars,prill,maj,qershor,korrik,gusht,shtator,tetor,nëntor,dhjetor',
    'e diel,e hënë,e martë,e mërkurë,e enjte,e premte,e shtunë',
    'die,hën,mar,mër,enj,pre,sht',
    'p.d.,m.d.',
  ],
};
