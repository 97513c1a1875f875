/*
 * Answers which places match a partly typed address and how far their service area is from UTC.
 * The text table is parsed once when the module loads; a search copies the rows of one country,
 * puts a typed postcode in place of the listed one where it belongs to the same area, and then
 * filters by the beginnings of names. A country without rows gets one made-up row for its capital,
 * whose service area is the country code with a "1" behind it. The time lookup relies on that form
 * to get back to the country, so the two must change together.
 */
import { countryFacts, countryName } from './countries.ts';
import { isPostcode } from './postcodes.ts';

/**
 * One row of the table, or the single row made for a country without a list. Parts that a place
 * lacks are empty strings and not undefined, which lets the comparisons below run without checks.
 */
export interface Place {
  countryCd: string;
  /**
   * Empty in the rows for HK and AE. In a search result it may be the postcode that was typed
   * instead of the listed one.
   */
  postcode: string;
  city: string;
  suburb: string;
  /**
   * The first word of the table's fourth column, such as "NY"; the words behind it go to state.
   * Both are empty where the column is blank.
   */
  stateCd: string;
  state: string;
  /** The carrier's code for the area that it serves from one facility. */
  serviceArea: string;
}

/** Real places: postcode | city | suburb | state or province | service area. */
const PLACES: Record<string, string> = {
  BE: `
    1000 | Brussels | | | BRU
    1030 | Schaerbeek | | | BRU
    1050 | Ixelles | | | BRU
    1180 | Uccle | | | BRU
    1300 | Wavre | | | BRU
    1831 | Diegem | | | BRU
    1930 | Zaventem | | | BRU
    2000 | Antwerp | | | ANR
    2018 | Antwerp | | | ANR
    2300 | Turnhout | | | ANR
    2500 | Lier | | | ANR
    2800 | Mechelen | | | ANR
    3000 | Leuven | | | BRU
    3500 | Hasselt | | | LGG
    3600 | Genk | | | LGG
    4000 | Liege | | | LGG
    4800 | Verviers | | | LGG
    5000 | Namur | | | CRL
    5500 | Dinant | | | CRL
    6000 | Charleroi | | | CRL
    6700 | Arlon | | | CRL
    7000 | Mons | | | CRL
    7500 | Tournai | | | CRL
    8000 | Bruges | | | GNE
    8400 | Ostend | | | GNE
    8500 | Kortrijk | | | GNE
    9000 | Ghent | | | GNE
    9100 | Sint-Niklaas | | | GNE
    9300 | Aalst | | | GNE
    9700 | Oudenaarde | | | GNE`,
  DE: `
    01067 | Dresden | | | LEJ
    04109 | Leipzig | | | LEJ
    10115 | Berlin | Mitte | | BER
    10785 | Berlin | Tiergarten | | BER
    12043 | Berlin | Neukoelln | | BER
    18055 | Rostock | | | HAM
    20095 | Hamburg | | | HAM
    20099 | Hamburg | St. Georg | | HAM
    22765 | Hamburg | Ottensen | | HAM
    24103 | Kiel | | | HAM
    28195 | Bremen | | | HAM
    30159 | Hannover | | | HAJ
    33602 | Bielefeld | | | HAJ
    40213 | Duesseldorf | | | CGN
    44137 | Dortmund | | | CGN
    45127 | Essen | | | CGN
    48143 | Muenster | | | CGN
    50667 | Cologne | | | CGN
    53111 | Bonn | | | CGN
    55116 | Mainz | | | FRA
    60311 | Frankfurt am Main | | | FRA
    65183 | Wiesbaden | | | FRA
    68159 | Mannheim | | | FRA
    69117 | Heidelberg | | | FRA
    70173 | Stuttgart | | | STR
    76133 | Karlsruhe | | | STR
    79098 | Freiburg | | | STR
    80331 | Munich | | | MUC
    86150 | Augsburg | | | MUC
    90402 | Nuremberg | | | MUC
    99084 | Erfurt | | | LEJ`,
  GB: `
    AB10 1AB | Aberdeen | | | ABZ
    B1 1BB | Birmingham | | | BHX
    BA1 1LZ | Bath | | | BRS
    BN1 1EE | Brighton | | | LON
    BS1 6XT | Bristol | | | BRS
    BT1 5GS | Belfast | | | BFS
    BT48 6HJ | Londonderry | | | BFS
    CB2 3QJ | Cambridge | | | LON
    CF10 1EP | Cardiff | | | BRS
    E14 5AB | London | Canary Wharf | | LON
    EC1A 1BB | London | | | LON
    EH1 1YZ | Edinburgh | | | EDI
    EX1 1HS | Exeter | | | BRS
    G1 1XQ | Glasgow | | | GLA
    L1 8JQ | Liverpool | | | MAN
    LE1 5YA | Leicester | | | BHX
    LS1 4DY | Leeds | | | MAN
    M1 1AE | Manchester | | | MAN
    NE1 7RU | Newcastle upon Tyne | | | NCL
    NG1 5FS | Nottingham | | | BHX
    NR2 1TF | Norwich | | | LON
    OX1 1BX | Oxford | | | LON
    PL1 2AA | Plymouth | | | BRS
    S1 2HE | Sheffield | | | MAN
    SA1 3SN | Swansea | | | BRS
    SE1 9SG | London | Southwark | | LON
    SO14 7FY | Southampton | | | LON
    SW1A 1AA | London | Westminster | | LON
    W1A 1AA | London | | | LON
    YO1 7HH | York | | | MAN`,
  US: `
    02108 | Boston | | MA Massachusetts | BOS
    10001 | New York | | NY New York | JFK
    10118 | New York | | NY New York | JFK
    11201 | Brooklyn | | NY New York | JFK
    15222 | Pittsburgh | | PA Pennsylvania | PHL
    19103 | Philadelphia | | PA Pennsylvania | PHL
    20001 | Washington | | DC District of Columbia | IAD
    20500 | Washington | | DC District of Columbia | IAD
    21202 | Baltimore | | MD Maryland | IAD
    28202 | Charlotte | | NC North Carolina | CLT
    30303 | Atlanta | | GA Georgia | ATL
    32801 | Orlando | | FL Florida | MIA
    33131 | Miami | | FL Florida | MIA
    37203 | Nashville | | TN Tennessee | BNA
    43215 | Columbus | | OH Ohio | CMH
    48226 | Detroit | | MI Michigan | DTW
    53202 | Milwaukee | | WI Wisconsin | ORD
    55401 | Minneapolis | | MN Minnesota | MSP
    60601 | Chicago | | IL Illinois | ORD
    60607 | Chicago | | IL Illinois | ORD
    62701 | Springfield | | IL Illinois | ORD
    70112 | New Orleans | | LA Louisiana | IAH
    75201 | Dallas | | TX Texas | DFW
    77002 | Houston | | TX Texas | IAH
    78701 | Austin | | TX Texas | IAH
    80202 | Denver | | CO Colorado | DEN
    85004 | Phoenix | | AZ Arizona | PHX
    89101 | Las Vegas | | NV Nevada | LAX
    90012 | Los Angeles | | CA California | LAX
    94103 | San Francisco | | CA California | SFO
    96813 | Honolulu | | HI Hawaii | HNL
    98101 | Seattle | | WA Washington | SEA`,
  PT: `
    1000-001 | Lisbon | | | LIS
    1100-148 | Lisbon | Baixa | | LIS
    1200-109 | Lisbon | Chiado | | LIS
    1250-096 | Lisbon | | | LIS
    1300-004 | Lisbon | Belem | | LIS
    2000-001 | Santarem | | | LIS
    2500-001 | Caldas da Rainha | | | LIS
    2700-001 | Amadora | | | LIS
    2710-001 | Sintra | | | LIS
    2750-001 | Cascais | | | LIS
    2800-001 | Almada | | | LIS
    2900-001 | Setubal | | | LIS
    3000-001 | Coimbra | | | OPO
    3500-001 | Viseu | | | OPO
    3800-001 | Aveiro | | | OPO
    4000-001 | Porto | | | OPO
    4050-001 | Porto | | | OPO
    4400-001 | Vila Nova de Gaia | | | OPO
    4450-001 | Matosinhos | | | OPO
    4700-001 | Braga | | | OPO
    4800-001 | Guimaraes | | | OPO
    4900-001 | Viana do Castelo | | | OPO
    5000-001 | Vila Real | | | OPO
    5300-001 | Braganca | | | OPO
    6000-001 | Castelo Branco | | | LIS
    7000-001 | Evora | | | LIS
    7800-001 | Beja | | | LIS
    8000-001 | Faro | | | FAO
    8500-001 | Portimao | | | FAO
    9000-001 | Funchal | | | FNC
    9500-001 | Ponta Delgada | | | PDL`,
  NL: `
    1011 AB | Amsterdam | | | AMS
    1105 AZ | Amsterdam | Zuidoost | | AMS
    2011 AA | Haarlem | | | AMS
    2311 AA | Leiden | | | RTM
    2511 AA | The Hague | | | RTM
    3011 AA | Rotterdam | | | RTM
    3511 AA | Utrecht | | | AMS
    5611 AA | Eindhoven | | | EIN
    6211 AA | Maastricht | | | EIN
    6511 AA | Nijmegen | | | EIN
    8011 AA | Zwolle | | | AMS
    9711 AA | Groningen | | | AMS`,
  FR: `
    06000 | Nice | | | MRS
    13001 | Marseille | | | MRS
    31000 | Toulouse | | | TLS
    33000 | Bordeaux | | | TLS
    34000 | Montpellier | | | MRS
    35000 | Rennes | | | NTE
    38000 | Grenoble | | | LYS
    44000 | Nantes | | | NTE
    59000 | Lille | | | CDG
    67000 | Strasbourg | | | SXB
    69002 | Lyon | | | LYS
    75001 | Paris | | | CDG
    75008 | Paris | | | CDG
    75011 | Paris | | | CDG`,
  IE: `
    A91 K584 | Dundalk | | | DUB
    D01 F5P2 | Dublin | | | DUB
    D02 PN40 | Dublin | | | DUB
    D08 KC95 | Dublin | Temple Bar | | DUB
    F91 YW50 | Sligo | | | GWY
    H91 TK33 | Galway | | | GWY
    N37 HD68 | Athlone | | | GWY
    R95 YRK1 | Kilkenny | | | DUB
    T12 K8AF | Cork | | | ORK
    V94 T9PX | Limerick | | | ORK
    W23 F2H6 | Maynooth | | | DUB
    X91 K0EK | Waterford | | | ORK`,
  ES: `
    08001 | Barcelona | | | BCN
    15001 | A Coruna | | | SCQ
    18001 | Granada | | | SVQ
    20001 | San Sebastian | | | BIO
    28001 | Madrid | | | MAD
    28004 | Madrid | | | MAD
    28013 | Madrid | | | MAD
    29001 | Malaga | | | SVQ
    30001 | Murcia | | | VLC
    35001 | Las Palmas | | | LPA
    41001 | Seville | | | SVQ
    46001 | Valencia | | | VLC
    48001 | Bilbao | | | BIO
    50001 | Zaragoza | | | BCN`,
  IT: `
    00184 | Rome | | RM Roma | FCO
    09124 | Cagliari | | CA Cagliari | FCO
    10121 | Turin | | TO Torino | MXP
    16121 | Genoa | | GE Genova | MXP
    20121 | Milan | | MI Milano | MXP
    30121 | Venice | | VE Venezia | VCE
    34121 | Trieste | | TS Trieste | VCE
    37121 | Verona | | VR Verona | VCE
    40121 | Bologna | | BO Bologna | BLQ
    50122 | Florence | | FI Firenze | BLQ
    70121 | Bari | | BA Bari | NAP
    80132 | Naples | | NA Napoli | NAP
    90133 | Palermo | | PA Palermo | NAP`,
  SE: `
    111 20 | Stockholm | | | ARN
    211 20 | Malmo | | | MMX
    222 22 | Lund | | | MMX
    252 20 | Helsingborg | | | MMX
    352 30 | Vaxjo | | | MMX
    411 01 | Gothenburg | | | GOT
    503 30 | Boras | | | GOT
    553 16 | Jonkoping | | | GOT
    582 22 | Linkoping | | | ARN
    702 10 | Orebro | | | ARN
    722 11 | Vasteras | | | ARN
    753 10 | Uppsala | | | ARN
    903 25 | Umea | | | ARN`,
  PL: `
    00-001 | Warsaw | | | WAW
    15-001 | Bialystok | | | WAW
    20-001 | Lublin | | | WAW
    31-006 | Krakow | | | KRK
    35-001 | Rzeszow | | | KRK
    40-001 | Katowice | | | KTW
    50-001 | Wroclaw | | | WRO
    60-001 | Poznan | | | POZ
    70-001 | Szczecin | | | POZ
    80-001 | Gdansk | | | GDN
    85-001 | Bydgoszcz | | | GDN
    90-001 | Lodz | | | WAW`,
  CH: `
    1003 | Lausanne | | | GVA
    1201 | Geneva | | | GVA
    1950 | Sion | | | GVA
    2000 | Neuchatel | | | GVA
    3011 | Bern | | | ZRH
    4051 | Basel | | | BSL
    6003 | Lucerne | | | ZRH
    6900 | Lugano | | | LUG
    7000 | Chur | | | ZRH
    8001 | Zurich | | | ZRH
    8400 | Winterthur | | | ZRH
    9000 | St. Gallen | | | ZRH`,
  CA: `
    B3J 1S9 | Halifax | | NS Nova Scotia | YHZ
    G1R 4P5 | Quebec | | QC Quebec | YMX
    H2Y 1C6 | Montreal | | QC Quebec | YMX
    K1A 0B1 | Ottawa | | ON Ontario | YYZ
    L5B 3C1 | Mississauga | | ON Ontario | YYZ
    M5H 2N2 | Toronto | | ON Ontario | YYZ
    M5V 3L9 | Toronto | | ON Ontario | YYZ
    R3C 4A5 | Winnipeg | | MB Manitoba | YWG
    S7K 0J5 | Saskatoon | | SK Saskatchewan | YQR
    T2P 2M5 | Calgary | | AB Alberta | YYC
    T5J 2R7 | Edmonton | | AB Alberta | YYC
    V6B 1A1 | Vancouver | | BC British Columbia | YVR
    V8W 1P6 | Victoria | | BC British Columbia | YVR`,
  MX: `
    06000 | Mexico City | Centro | CMX Ciudad de Mexico | MEX
    06700 | Mexico City | Roma Norte | CMX Ciudad de Mexico | MEX
    11560 | Mexico City | Polanco | CMX Ciudad de Mexico | MEX
    22000 | Tijuana | Zona Centro | BCN Baja California | TIJ
    31000 | Chihuahua | Centro | CHH Chihuahua | CUU
    37000 | Leon | Centro | GUA Guanajuato | BJX
    44100 | Guadalajara | Centro | JAL Jalisco | GDL
    50000 | Toluca | Centro | MEX Estado de Mexico | MEX
    64000 | Monterrey | Centro | NLE Nuevo Leon | MTY
    68000 | Oaxaca | Centro | OAX Oaxaca | MEX
    72000 | Puebla | Centro | PUE Puebla | MEX
    76000 | Queretaro | Centro | QUE Queretaro | BJX
    77500 | Cancun | Centro | ROO Quintana Roo | CUN
    97000 | Merida | Centro | YUC Yucatan | CUN`,
  BR: `
    01310-100 | Sao Paulo | Bela Vista | SP Sao Paulo | GRU
    13010-001 | Campinas | Centro | SP Sao Paulo | VCP
    20040-002 | Rio de Janeiro | Centro | RJ Rio de Janeiro | GIG
    22021-001 | Rio de Janeiro | Copacabana | RJ Rio de Janeiro | GIG
    30130-010 | Belo Horizonte | Centro | MG Minas Gerais | CNF
    40020-000 | Salvador | Centro | BA Bahia | SSA
    50010-000 | Recife | Santo Antonio | PE Pernambuco | REC
    60060-000 | Fortaleza | Centro | CE Ceara | REC
    69005-010 | Manaus | Centro | AM Amazonas | MAO
    70040-010 | Brasilia | Asa Norte | DF Distrito Federal | BSB
    80010-000 | Curitiba | Centro | PR Parana | CWB
    90010-000 | Porto Alegre | Centro Historico | RS Rio Grande do Sul | POA`,
  IN: `
    110001 | New Delhi | Connaught Place | DL Delhi | DEL
    122001 | Gurugram | | HR Haryana | DEL
    201301 | Noida | | UP Uttar Pradesh | DEL
    302001 | Jaipur | | RJ Rajasthan | DEL
    380001 | Ahmedabad | | GJ Gujarat | AMD
    400001 | Mumbai | Fort | MH Maharashtra | BOM
    411001 | Pune | | MH Maharashtra | BOM
    500001 | Hyderabad | | TS Telangana | HYD
    560001 | Bengaluru | | KA Karnataka | BLR
    600001 | Chennai | | TN Tamil Nadu | MAA
    682001 | Kochi | | KL Kerala | MAA
    700001 | Kolkata | | WB West Bengal | CCU`,
  SG: `
    018956 | Singapore | Marina Bay | | SIN
    048616 | Singapore | Raffles Place | | SIN
    068805 | Singapore | Tanjong Pagar | | SIN
    098585 | Singapore | HarbourFront | | SIN
    138632 | Singapore | one-north | | SIN
    178957 | Singapore | City Hall | | SIN
    188065 | Singapore | Bugis | | SIN
    238801 | Singapore | Orchard | | SIN
    307683 | Singapore | Novena | | SIN
    529536 | Singapore | Tampines | | SIN
    609731 | Singapore | Jurong East | | SIN
    819642 | Singapore | Changi | | SIN`,
  JP: `
    060-0001 | Sapporo | Chuo-ku | 01 Hokkaido | CTS
    100-0001 | Tokyo | Chiyoda-ku | 13 Tokyo | NRT
    104-0061 | Tokyo | Chuo-ku | 13 Tokyo | NRT
    150-0002 | Tokyo | Shibuya-ku | 13 Tokyo | NRT
    160-0022 | Tokyo | Shinjuku-ku | 13 Tokyo | NRT
    220-0012 | Yokohama | Nishi-ku | 14 Kanagawa | NRT
    450-0002 | Nagoya | Nakamura-ku | 23 Aichi | NGO
    530-0001 | Osaka | Kita-ku | 27 Osaka | KIX
    604-8091 | Kyoto | Nakagyo-ku | 26 Kyoto | KIX
    650-0001 | Kobe | Chuo-ku | 28 Hyogo | KIX
    730-0011 | Hiroshima | Naka-ku | 34 Hiroshima | HIJ
    812-0011 | Fukuoka | Hakata-ku | 40 Fukuoka | FUK`,
  KR: `
    03187 | Seoul | Jongno-gu | | ICN
    04524 | Seoul | Jung-gu | | ICN
    06164 | Seoul | Gangnam-gu | | ICN
    07326 | Seoul | Yeongdeungpo-gu | | ICN
    13494 | Seongnam | Bundang-gu | | ICN
    16488 | Suwon | Paldal-gu | | ICN
    22382 | Incheon | Jung-gu | | ICN
    34126 | Daejeon | Yuseong-gu | | ICN
    41911 | Daegu | Jung-gu | | PUS
    48058 | Busan | Haeundae-gu | | PUS
    61475 | Gwangju | Dong-gu | | PUS
    63122 | Jeju | | | CJU`,
  CN: `
    100020 | Beijing | Chaoyang | BJ Beijing | PEK
    200040 | Shanghai | Jing'an | SH Shanghai | PVG
    200120 | Shanghai | Pudong | SH Shanghai | PVG
    210005 | Nanjing | Qinhuai | JS Jiangsu | PVG
    215000 | Suzhou | Gusu | JS Jiangsu | PVG
    266001 | Qingdao | Shinan | SD Shandong | TAO
    300000 | Tianjin | Heping | TJ Tianjin | PEK
    310000 | Hangzhou | Shangcheng | ZJ Zhejiang | PVG
    430000 | Wuhan | Jiang'an | HB Hubei | WUH
    510000 | Guangzhou | Yuexiu | GD Guangdong | CAN
    518000 | Shenzhen | Futian | GD Guangdong | SZX
    610000 | Chengdu | Qingyang | SC Sichuan | CTU`,
  HK: `
    | Hong Kong | Central | | HKG
    | Hong Kong | Wan Chai | | HKG
    | Hong Kong | Causeway Bay | | HKG
    | Hong Kong | Quarry Bay | | HKG
    | Kowloon | Tsim Sha Tsui | | HKG
    | Kowloon | Mong Kok | | HKG
    | Kowloon | Kwun Tong | | HKG
    | Kowloon | Hung Hom | | HKG
    | New Territories | Sha Tin | | HKG
    | New Territories | Tsuen Wan | | HKG
    | New Territories | Yuen Long | | HKG
    | New Territories | Tai Po | | HKG`,
  AU: `
    0800 | Darwin | | NT Northern Territory | DRW
    2000 | Sydney | | NSW New South Wales | SYD
    2150 | Parramatta | | NSW New South Wales | SYD
    2300 | Newcastle | | NSW New South Wales | SYD
    2600 | Canberra | | ACT Australian Capital Territory | CBR
    3000 | Melbourne | | VIC Victoria | MEL
    3141 | South Yarra | | VIC Victoria | MEL
    3220 | Geelong | | VIC Victoria | MEL
    4000 | Brisbane | | QLD Queensland | BNE
    4870 | Cairns | | QLD Queensland | CNS
    5000 | Adelaide | | SA South Australia | ADL
    6000 | Perth | | WA Western Australia | PER
    7000 | Hobart | | TAS Tasmania | HBA`,
  ZA: `
    0002 | Pretoria | | | JNB
    1459 | Boksburg | | | JNB
    2001 | Johannesburg | | | JNB
    2196 | Sandton | | | JNB
    3201 | Pietermaritzburg | | | DUR
    4001 | Durban | | | DUR
    5201 | East London | | | ELS
    6001 | Gqeberha | | | PLZ
    7600 | Stellenbosch | | | CPT
    8001 | Cape Town | | | CPT
    8301 | Kimberley | | | BFN
    9301 | Bloemfontein | | | BFN`,
  AE: `
    | Abu Dhabi | Al Bateen | | AUH
    | Abu Dhabi | Al Reem Island | | AUH
    | Abu Dhabi | Khalifa City | | AUH
    | Ajman | Al Nuaimiya | | SHJ
    | Al Ain | Al Jimi | | AUH
    | Dubai | Al Quoz | | DXB
    | Dubai | Business Bay | | DXB
    | Dubai | Deira | | DXB
    | Dubai | Dubai Marina | | DXB
    | Dubai | Jumeirah | | DXB
    | Fujairah | Al Faseel | | SHJ
    | Sharjah | Al Majaz | | SHJ`,
};

/** Time zones of the areas that don't keep the time of the capital. */
const ZONES: Record<string, string> = {
  'Atlantic/Canary': 'LPA',
  'America/Cancun': 'CUN',
  'America/Chicago': 'BNA DFW IAH MSP ORD',
  'America/Chihuahua': 'CUU',
  'America/Denver': 'DEN',
  'America/Edmonton': 'YYC',
  'America/Halifax': 'YHZ',
  'America/Los_Angeles': 'LAX SEA SFO',
  'America/Manaus': 'MAO',
  'America/Phoenix': 'PHX',
  'America/Regina': 'YQR',
  'America/Tijuana': 'TIJ',
  'America/Vancouver': 'YVR',
  'America/Winnipeg': 'YWG',
  'Atlantic/Azores': 'PDL',
  'Atlantic/Madeira': 'FNC',
  'Australia/Adelaide': 'ADL',
  'Australia/Brisbane': 'BNE CNS',
  'Australia/Darwin': 'DRW',
  'Australia/Hobart': 'HBA',
  'Australia/Perth': 'PER',
  'Pacific/Honolulu': 'HNL',
};

/** Capitals that their time zone isn't named after. */
const CAPITAL_ZONES: Partial<Record<string, string>> = {
  AU: 'Australia/Sydney',
  BR: 'America/Sao_Paulo',
  CA: 'America/Toronto',
  US: 'America/New_York',
};

/**
 * Runs while the module loads, so the table has to stand above it. Trimming the whole block
 * removes the line feed after the opening backtick, which would otherwise give an empty first row.
 * Searches filter and copy this list and must not change it, since all later calls share it.
 */
const ALL: readonly Place[] = Object.entries(PLACES).flatMap(([countryCd, lines]) =>
  lines
    .trim()
    .split('\n')
    .map((line) => {
      // The position of a column decides its meaning, so a blank one still needs its bar: "| Dubai
      // | Deira | | DXB" gives an empty postcode and an empty state. A row with fewer than four
      // columns would leave state undefined and stop the module from loading.
      const [postcode, city, suburb, state, serviceArea] = line.split('|').map((part) => part.trim());
      // Splits at the first blank alone, because the group takes in the rest of the text and split
      // keeps it: "DC District of Columbia" gives "DC" and "District of Columbia". A blank column
      // gives one empty string, hence the default for the name.
      const [stateCd, name = ''] = state.split(/ (.*)/);
      return { countryCd, postcode, city, suburb, stateCd, state: name, serviceArea };
    }),
);

/** Parts of a place as people type them; an empty one is no question. */
export interface AskedPlace {
  /**
   * Compared exactly, unlike the other parts: it has to be in capitals, as in the table's keys.
   */
  countryCode: string;
  postalCode?: string;
  city?: string;
  cityDistrict?: string;
  /**
   * Compared with the code alone, again by its beginning: "N" in the US finds NC, NV and NY.
   */
  stateOrProvinceCode?: string;
  /**
   * May hold the name or the code. "Ma" in the US finds Massachusetts through both and Maryland
   * through its name.
   */
  stateOrProvinceName?: string;
}

/**
 * The places that begin with what was typed, first those of exactly that city. Of a country without a list, its capital is
 * known with any postcode.
 */
export function findPlaces(asked: AskedPlace): Place[] {
  // A part left out becomes an empty string, with which any text begins, so it rules nothing out.
  const { postalCode = '', city = '', cityDistrict = '', stateOrProvinceCode = '', stateOrProvinceName = '' } = asked;
  // The postcode goes into placesOf before the filter compares it, and that order matters.
  // "SW1A1AB" is neither the beginning of "SW1A 1AA" nor equal to "SW1A"; once the row carries
  // "SW1A 1AB" instead, the comparison succeeds. This depends on isPostcode accepting the typed
  // form. The conditions are joined, so a typed district or state finds nothing in rows that have
  // none.
  const found = placesOf(asked.countryCode, postalCode).filter(
    (place) =>
      isInArea(place.postcode, postalCode) &&
      namesOf(place).some((name) => begins(name, city)) &&
      begins(place.suburb, cityDistrict) &&
      begins(place.stateCd, stateOrProvinceCode) &&
      (begins(place.state, stateOrProvinceName) || begins(place.stateCd, stateOrProvinceName)),
  );
  // 1 for an exact city and 0 otherwise, compared without accents, case or punctuation. The names
  // that a city has at home don't count here.
  const isCity = (place: Place) => Number(plain(place.city) === plain(city));
  // "Braga" also finds Braganca, and this puts Braga first. Places that rank equally keep the
  // order of the table, as the sort is stable. It reorders the array that filter has just made, so
  // the shared list stays as it is.
  return found.sort((a, b) => isCity(b) - isCity(a));
}

/** Whether all that was asked about a found place is whole, and not just the beginning. */
export function isNamedInFull(place: Place, asked: AskedPlace): boolean {
  // A part that was not typed counts as whole. Otherwise the typed text must equal one of the
  // known spellings after both are reduced to letters and digits, so "den haag" would not do for
  // The Hague, but "the hague" does.
  const is = (typed = '', ...known: string[]) => !typed || known.map(plain).includes(plain(typed));
  // Expects a place that findPlaces returned for the same question. Its postcode may already be
  // the typed one, so "SW1A 2AA" can count as whole although the table has "SW1A 1AA", while
  // "SW1A" stays a beginning. The state may be given by its name or its code.
  return (
    is(asked.postalCode, place.postcode) &&
    is(asked.city, ...namesOf(place)) &&
    is(asked.cityDistrict, place.suburb) &&
    is(asked.stateOrProvinceName, place.state, place.stateCd)
  );
}

/**
 * The table's own name comes first, then the spellings used at home, if there are some. "Köln"
 * loses its accent and meets "Koln"; "Koeln" needs an entry of its own, since removing accents
 * doesn't turn one into the other.
 */
const namesOf = ({ city }: Place): string[] => [city, ...(AT_HOME[city] ?? [])];

/** How far a service area is from UTC, like "+5:30". */
export function utcOffset(serviceArea: string, now: Date): string | undefined {
  // Splitting makes sure that a whole code is compared and not a part of the string. An area has
  // one zone for all its places, and the first zone that lists it wins. Areas not listed, such as
  // JFK or MAD, take the zone of their country's capital.
  const zone = Object.keys(ZONES).find((each) => ZONES[each].split(' ').includes(serviceArea)) ?? zoneOfCapital(serviceArea);
  // The moment matters because of summer time: JFK gives "GMT-05:00" in January and "GMT-04:00" in
  // July. Without a zone this stays undefined, and so does the result of the function.
  const parts = zone && new Intl.DateTimeFormat('en', { timeZone: zone, timeZoneName: 'longOffset' }).formatToParts(now);
  // Leaves "+05:30" of "GMT+05:30". At UTC itself the formatter writes "GMT" with nothing behind
  // it, which leaves an empty string.
  const offset = parts && parts.find(({ type }) => type === 'timeZoneName')?.value.slice('GMT'.length);
  // The empty string stands for UTC and is replaced first. Then one zero right after the sign
  // goes: "+05:30" becomes "+5:30", "+00:00" becomes "+0:00", and "-10:00" stays. The form is the
  // one that timeAt in couriers.ts takes apart.
  return parts && (offset || '+00:00').replace(/(?<=[+-])0/, '');
}

function zoneOfCapital(serviceArea: string): string | undefined {
  // A listed area leads to its country through the first row that has it, so no two countries may
  // share an area code. One that is not listed is taken for a made-up area: "CO1" without its last
  // character is "CO".
  const code = ALL.find((place) => place.serviceArea === serviceArea)?.countryCd ?? serviceArea.slice(0, -1);
  const country = countryFacts(code);
  // An unknown area ends here, and utcOffset passes the undefined on to its caller.
  if (!country) return undefined;
  // The tag names a region without a language, which is enough to ask for the zones of a country.
  // The cast only informs the type checker: a runtime without this method throws here.
  const zones = (new Intl.Locale(`und-${country.code}`) as Intl.Locale & { getTimeZones(): string[] }).getTimeZones();
  // The table of exceptions goes first. Next comes the zone named after the capital, with
  // underscores for blanks: "Buenos Aires" is looked for as "/Buenos_Aires", and the slash keeps a
  // longer name with the same ending from matching. If there is none, as for New Delhi, the first
  // zone of the country has to do, which is exact where the country has just one.
  return CAPITAL_ZONES[code] ?? zones.find((zone) => zone.endsWith(`/${country.capital.replaceAll(' ', '_')}`)) ?? zones[0];
}

function placesOf(countryCd: string, postcode: string): Place[] {
  const listed = ALL.filter((place) => place.countryCd === countryCd);
  // Makes new objects, so a typed postcode never gets into the shared list. Rows of another area
  // keep their own postcode and are left for the filter in findPlaces to drop.
  if (listed.length) return listed.map((place) => ({ ...place, postcode: completed(place.postcode, postcode, countryCd) }));
  const country = countryFacts(countryCd);
  // An unknown country gives no place, and neither does a postcode that isPostcode refuses. An
  // empty postcode is let through, so the capital can be found by its name alone.
  if (!country || (postcode && !isPostcode(countryCd, postcode))) return [];
  // the reference data has Latin letters only: "Bogota", "NDjamena"
  const city = (country.capital || countryName(countryCd)).normalize('NFD').replace(/[^\w .,-]/g, '');
  // The suffix has to stay a single character, because zoneOfCapital cuts off exactly one to get
  // the country code back. Suburb and state are empty, so asking for either finds nothing in such
  // a country.
  return [{ countryCd, postcode: postcode.toUpperCase(), city, suburb: '', stateCd: '', state: '', serviceArea: `${countryCd}1` }];
}

/**
 * Has no "g" flag on purpose of use: it is shared by test, search and split, and with the flag
 * test would remember its position from one call to the next.
 */
const SEPARATOR = /[\s-]/;

/** What stands before a postcode's blank or hyphen tells the area; what follows may be any. */
function isInArea(known: string, typed: string): boolean {
  // The first half accepts a postcode that is still being typed, "SW" for "SW1A 1AA". The second
  // accepts another one of the same area: "1000-205" matches "1000-001" because both start with
  // "1000". A postcode without a separator is its own area, so "10002" does not match "10001", but
  // "10001-1234" does. A place without a postcode matches when none is typed.
  return begins(known, typed) || plain(known.split(SEPARATOR)[0]) === plain(typed.trim().split(SEPARATOR)[0]);
}

/** A whole postcode of the place's area as it was typed, with the blank or hyphen that it lacks. */
function completed(known: string, typed: string, countryCd: string): string {
  // Capitals and trimming concern the result, which is shown as the place's postcode; the
  // comparisons ignore case anyway.
  const text = typed.trim().toUpperCase();
  // The listed postcode serves as the pattern for where the separator goes and which one it is; -1
  // means that it has none.
  const at = known.search(SEPARATOR);
  // "1000205" against "1000-001" is cut at 4 and becomes "1000-205"; "1011xy" against "1011 AB"
  // becomes "1011 XY". Text that already has a blank or hyphen is left as it is.
  const spaced = at < 0 || SEPARATOR.test(text) ? text : `${text.slice(0, at)}${known[at]}${text.slice(at)}`;
  // The form check looks at the text as typed, the area check at the one with the separator,
  // because only that one has a first part to compare. If either fails, the listed postcode stays:
  // "SW1" is no whole postcode, and "1000205" does not belong to "1100-148".
  return isPostcode(countryCd, text) && isInArea(known, spaced) ? spaced : known;
}

/** Cities that people also look for by the name that they have at home. */
const AT_HOME: Record<string, string[]> = { Cologne: ['Koeln', 'Koln'], Munich: ['Muenchen', 'Munchen'] };

/**
 * Both sides are reduced in the same way, so "the ha" finds The Hague and "st gallen" finds St.
 * Gallen. Typed text without a letter or digit becomes empty and matches everything.
 */
const begins = (known: string, typed: string): boolean => plain(known).startsWith(plain(typed));

/** Letters and digits alone, without accents: "Saint-Étienne" is "saintetienne". */
const plain = (text: string): string =>
  text
    .normalize('NFD')
    .toLowerCase()
    .replace(/[^\p{Letter}\p{Number}]/gu, '');
