/*
 * Writes down what the keys do in each state of the player, as six text tables that differ only in
 * their columns. The first row of a table names the states, with a dash over the column of keys,
 * and below it stand the same 37 keys in the same order. No key or cell contains a space, so a
 * cell belongs to its state by its place in the row, and the wide gaps are there only for the eye.
 * The compiler checks none of this: a word left out or added shifts the rest of its row under
 * other states.
 */
namespace Tavrin.Battle.Tests;

// A row for each key, a column for each state.
//   a/b     the first press does a, the second b. One word alone is said of both, a dot means that nothing happens.
//   a~      only while the key is held
//   -a      a ends
//   !a      he reads why he cannot
//   ?       is not tried: it leads out of the state for good, or steers the glider
public sealed partial class KeyTableTests
{
    /// <summary>
    /// He has the rifle in hand, so 1 does nothing here and the wheel goes on to the bow. What he
    /// does with his body changes the answer: Space on the ground is jump/flip, but in a jump
    /// flip/., as only the flip is left. Firing or aiming slows a run to a walk. The bow cannot be
    /// used lying down, so 2 raises him to a crouch as well. While he swims, the keys for his hands
    /// are dead, but looking, marking and the screens still work.
    /// </summary>
    const string OnFoot = """
        -        stands           crouches         lies              runs             jumps            falls            landed           wall             wades            swims
        W        walk~            walk~            walk~             -run/walk~       walk~            walk~            walk~            walk~            walk~            walk~
        S        walk~            walk~            walk~             -run/walk~       walk~            walk~            walk~            walk~            walk~            walk~
        A        walk~            walk~            walk~             -run/walk~       walk~            walk~            walk~            walk~            walk~            walk~
        D        walk~            walk~            walk~             -run/walk~       walk~            walk~            walk~            walk~            walk~            walk~
        Shift+W  run~             run~             run~              -run/run~        run~             run~             run~             run~             run~             run~
        =        run/-run         run/-run         run/-run          -run/run         run/-run         run/-run         run/-run         run/-run         run/-run         run/-run
        Space    jump/flip        stand/jump       stand/jump        jump/flip        flip/.           jump/flip        jump/flip        jump/flip        jump/flip        .
        C        crouch/stand     stand/crouch     stand/crouch      crouch/stand     ./crouch         .                crouch/stand     crouch/stand     !crouch          .
        Z        lie/stand        lie/stand        stand/lie         lie/stand        ./lie            .                lie/stand        lie/stand        !lie             .
        E        look~            look~            look~             look~            look~            look~            look~            look~            look~            look~
        left     fire             fire             fire              fire+walk/fire   fire             fire             fire             .                fire             .
        right    aim~             aim~             aim~              walk~+aim~       ./aim~           aim~             aim~             aim~             aim~             .
        R        reload/.         reload/.         reload/.          walk+reload/.    reload/.         reload/.         reload/.         reload/.         reload/.         .
        B        single/auto      single/auto      single/auto       single/auto      single/auto      single/auto      single/auto      single/auto      single/auto      .
        1        .                .                .                 .                .                .                .                .                .                .
        2        bow/.            bow/.            crouch+bow/.      bow/.            bow/.            bow/.            bow/.            bow/.            bow/.            .
        3        pistol/.         pistol/.         pistol/.          pistol/.         pistol/.         pistol/.         pistol/.         pistol/.         pistol/.         .
        wheel    bow/pistol       bow/pistol       crouch+bow/pistol bow/pistol       bow/pistol       bow/pistol       bow/pistol       bow/pistol       bow/pistol       .
        X        bare/.           bare/.           bare/.            bare/.           bare/.           bare/.           bare/.           bare/.           bare/.           .
        G        bat/smoke        bat/smoke        bat/smoke         bat/smoke        bat/smoke        bat/smoke        bat/smoke        bat/smoke        bat/smoke        .
        H        heal/.           heal/.           heal/.            walk+heal/.      ./heal           .                heal/.           heal/.           heal/.           .
        5        soda/bandage     soda/bandage     soda/bandage      soda/bandage     soda/bandage     soda/bandage     soda/bandage     soda/bandage     soda/bandage     .
        Q        skill/!active    skill/!active    !skill            skill+!busy/.    !skill           !skill           skill/!active    skill/!active    skill/!active    .
        middle   mark             mark             mark              mark             mark             mark             mark             mark             mark             mark
        T        phrases~         phrases~         phrases~          phrases~         phrases~         phrases~         phrases~         phrases~         phrases~         phrases~
        Enter    chat/-chat       chat/-chat       chat/-chat        chat/-chat       chat/-chat       chat/-chat       chat/-chat       chat/-chat       chat/-chat       chat/-chat
        V        talk~            talk~            talk~             talk~            talk~            talk~            talk~            talk~            talk~            talk~
        J        emotes/-emotes   emotes/-emotes   emotes/-emotes    emotes/-emotes   emotes/-emotes   emotes/-emotes   emotes/-emotes   emotes/-emotes   emotes/-emotes   emotes/-emotes
        J,1      dance/.          stand+dance/.    !now              !now             !now/dance       dance/.          dance/.          dance/.          dance/.          !now
        U        .                .                .                 .                .                .                .                .                .                .
        6+Y+N    .                .                .                 .                .                .                .                .                .                .
        Tab      bag/-bag         bag/-bag         bag/-bag          bag/-bag         bag/-bag         bag/-bag         bag/-bag         bag/-bag         bag/-bag         bag/-bag
        M        map/-map         map/-map         map/-map          map/-map         map/-map         map/-map         map/-map         map/-map         map/-map         map/-map
        Alt      pointer~         pointer~         pointer~          pointer~         pointer~         pointer~         pointer~         pointer~         pointer~         pointer~
        `        pointer/-pointer pointer/-pointer pointer/-pointer  pointer/-pointer pointer/-pointer pointer/-pointer pointer/-pointer pointer/-pointer pointer/-pointer pointer/-pointer
        Escape   menu/-menu       menu/-menu       menu/-menu        menu/-menu       menu/-menu       menu/-menu       menu/-menu       menu/-menu       menu/-menu       menu/-menu
        F        take             take             take              take/.           take             take/.           take             take             take             take
        """;

    /// <summary>
    /// A cell names what he is busy with only if the key ends it. Under reloads, C is crouch/stand
    /// and the reload goes on, while 2 is -reload+bow/. and breaks it off. X under heals is
    /// -heal/bare: the first press only stops the bandaging, and it takes the second to empty his
    /// hands. Aiming, reloading and healing hold him to a walk even with Shift+W. In the portal he
    /// reads that he is busy when he tries to move or strike, yet can still choose an item, mark,
    /// talk and open the screens.
    /// </summary>
    const string Busy = """
        -        aims             reloads               heals               dances               portal           bare
        W        walk~            walk~                 walk~               walk~-dance/walk~    !busy            walk~
        S        walk~            walk~                 walk~               walk~-dance/walk~    !busy            walk~
        A        walk~            walk~                 walk~               walk~-dance/walk~    !busy            walk~
        D        walk~            walk~                 walk~               walk~-dance/walk~    !busy            walk~
        Shift+W  walk~            walk~                 walk~               run~-dance/run~      !busy            run~
        =        walk/-walk       walk/-walk            walk/-walk          run-dance/-run       !busy/.          run/-run
        Space    jump-aim/flip    jump/flip             jump-heal/flip      jump-dance/flip      !busy            jump/flip
        C        crouch/stand     crouch/stand          crouch/stand        crouch-dance/stand   !busy            crouch/stand
        Z        lie/stand        lie/stand             lie/stand           lie-dance/stand      !busy            lie/stand
        E        .                look~                 look~               look~                look~            look~
        left     fire             .                     fire-heal/fire      fire-dance/fire      !busy            hit/.
        right    -aim/aim~        .                     .                   .                    .                .
        R        reload/.         .                     .                   .                    .                .
        B        single/auto      single/auto           .                   .                    .                .
        1        .                .                     -heal/.             -dance/.             .                rifle/.
        2        bow/.            -reload+bow/.         -heal+bow/.         -dance+bow/.         .                bow/.
        3        pistol/.         -reload+pistol/.      -heal+pistol/.      -dance+pistol/.      .                pistol/.
        wheel    .                -reload+bow/pistol    -heal+bow/pistol    -dance+bow/pistol    .                rifle/bow
        X        bare/.           -reload+bare/.        -heal/bare          .                    .                .
        G        bat/smoke        -reload+bat/smoke     -heal+bat/smoke     -dance+bat/smoke     .                bat/smoke
        H        heal/.           heal/.                .                   heal/.               .                heal/.
        5        soda/bandage     soda/bandage          soda/bandage        soda/bandage         soda/bandage     soda/bandage
        Q        skill/!active    -reload+skill/!active -heal+skill/!active -dance+skill/!active !active          skill/!active
        middle   mark             mark                  mark                mark                 mark             mark
        T        phrases~         phrases~              phrases~            phrases~             phrases~         phrases~
        Enter    chat/-chat       chat/-chat            chat/-chat          chat/-chat           chat/-chat       chat/-chat
        V        talk~            talk~                 talk~               talk~                talk~            talk~
        J        emotes/-emotes   emotes/-emotes        emotes/-emotes      emotes/-emotes       emotes/-emotes   emotes/-emotes
        J,1      dance/.          dance/.               dance/.             .                    dance/.          dance/.
        U        .                .                     .                   .                    .                .
        6+Y+N    .                .                     .                   .                    .                .
        Tab      bag/-bag         bag/-bag              bag/-bag            bag/-bag             bag/-bag         bag/-bag
        M        map/-map         map/-map              map/-map            map/-map             map/-map         map/-map
        Alt      pointer~         pointer~              pointer~            pointer~             pointer~         pointer~
        `        pointer/-pointer pointer/-pointer      pointer/-pointer    pointer/-pointer     pointer/-pointer pointer/-pointer
        Escape   menu/-menu       menu/-menu            menu/-menu          menu/-menu           menu/-menu       menu/-menu
        F        !take            take                 -heal+take/take     -dance+take/take     take             take
        """;

    /// <summary>
    /// Primes, draws and charges are the states in which the left button has begun something, so
    /// most cells there say whether the key ends it. Under primes, Alt is -prime+pointer~/pointer~:
    /// the second press finds nothing left to end. E under draws is -charge~+look~, ended only
    /// while the key is held, but under charges -charge+look~/look~, ended for good. The key of the
    /// weapon in use stays a dot, as 2 does under draws. F is refused in these three states and
    /// allowed in the others. The charge is the sword's, as G leads back to the sword there.
    /// </summary>
    const string InHand = """
        -        bat              smoke            primes                   draws                     sword            charges
        W        walk~            walk~            walk~                    walk~                     walk~            walk~
        S        walk~            walk~            walk~                    walk~                     walk~            walk~
        A        walk~            walk~            walk~                    walk~                     walk~            walk~
        D        walk~            walk~            walk~                    walk~                     walk~            walk~
        Shift+W  run~             run~             run~                     run~                      run~             run~
        =        run/-run         run/-run         run/-run                 run/-run                  run/-run         run/-run
        Space    jump/flip        jump/flip        jump/flip                jump/flip                 jump/flip        jump/flip
        C        crouch/stand     crouch/stand     crouch/stand             crouch/stand              crouch/stand     crouch/stand
        Z        lie/stand        lie/stand        lie/stand                !lie                      lie/stand        lie/stand
        E        look~            look~            look~                    -charge~+look~            look~            -charge+look~/look~
        left     hit/.            prime/throw      -prime+throw/prime       -charge+shoot/.           hit/.            rush
        right    .                .                -prime/.                 .                         .                .
        R        .                .                .                        .                         .                .
        B        .                .                .                        .                         .                .
        1        rifle/.          rifle/.          -prime/.                 -charge/.                 rifle/.          -charge/.
        2        bow/.            bow/.            -prime+bow/.             .                         bow/.            -charge+bow/.
        3        pistol/.         pistol/.         -prime+pistol/.          -charge+pistol/.          pistol/.         -charge+pistol/.
        wheel    rifle/bow        rifle/bow        -prime/bow               -charge+pistol/rifle      rifle/bow        -charge/bow
        X        bare/.           bare/.           -prime/bare              -charge+bare/.            bare/.           -charge+bare/.
        G        smoke/bat        bat/smoke        -prime+bat/smoke         -charge+bat/smoke         smoke/sword      -charge+smoke/sword
        H        heal/.           heal/.           heal/.                   heal/.                    heal/.           heal/.
        5        soda/bandage     soda/bandage     soda/bandage             soda/bandage              soda/bandage     soda/bandage
        Q        skill/!active    skill/!active    -prime+skill/!active     -charge+skill/!active     skill/!active    -charge+skill/!active
        middle   mark             mark             mark                     mark                      mark             mark
        T        phrases~         phrases~         phrases~                 phrases~                  phrases~         phrases~
        Enter    chat/-chat       chat/-chat       -prime+chat/-chat        -charge+chat/-chat        chat/-chat       -charge+chat/-chat
        V        talk~            talk~            talk~                    talk~                     talk~            talk~
        J        emotes/-emotes   emotes/-emotes   -prime+emotes/-emotes    -charge+emotes/-emotes    emotes/-emotes   -charge+emotes/-emotes
        J,1      dance/.          dance/.          dance/.                  dance/.                   dance/.          dance/.
        U        .                .                .                        .                         .                .
        6+Y+N    .                .                .                        .                         .                .
        Tab      bag/-bag         bag/-bag         -prime+bag/-bag          -charge+bag/-bag          bag/-bag         -charge+bag/-bag
        M        map/-map         map/-map         -prime+map/-map          -charge+map/-map          map/-map         -charge+map/-map
        Alt      pointer~         pointer~         -prime+pointer~/pointer~ -charge+pointer~/pointer~ pointer~         -charge+pointer~/pointer~
        `        pointer/-pointer pointer/-pointer -prime+pointer/-pointer  -charge+pointer/-pointer  pointer/-pointer -charge+pointer/-pointer
        Escape   menu/-menu       menu/-menu       -prime+menu/-menu        -charge+menu/-menu        menu/-menu       -charge+menu/-menu
        F        take             take             !take                    !take                     take             !take
        """;

    /// <summary>
    /// A screen takes keys away from the game. Chat and menu leave only Enter and Escape; bag, map
    /// and emotes let him walk and jump but not use his hands. Escape closes what is open before it
    /// opens the menu, hence -bag/menu. With the emotes open the numbers choose a dance: 2 is
    /// dance-emotes/-dance+bow, since the first press also closes them and the second is an
    /// ordinary 2 again. J,1 reads ./dance there, because the first J closes the emotes and only
    /// the second opens them for the 1.
    /// </summary>
    const string Screens = """
        -       bag        map        emotes                     chat       menu       pointer          egg              victory
        W       walk~      walk~      walk~                      .          .          walk~            .                .
        S       walk~      walk~      walk~                      .          .          walk~            .                .
        A       walk~      walk~      walk~                      .          .          walk~            .                .
        D       walk~      walk~      walk~                      .          .          walk~            .                .
        Shift+W run~       run~       run~                       .          .          run~             .                .
        =       run/-run   run/-run   run/-run                   .          .          run/-run         .                .
        Space   jump/flip  jump/flip  jump/flip                  .          .          jump/flip        .                .
        C       .          .          .                          .          .          crouch/stand     .                .
        Z       .          .          .                          .          .          lie/stand        .                .
        E       .          .          .                          .          .          .                look~            .
        left    .          .          .                          .          .          .                fire             .
        right   .          .          .                          .          .          .                aim~             .
        R       .          .          .                          .          .          reload/.         reload/.         .
        B       .          .          .                          .          .          single/auto      single/auto      .
        1       .          .          dance-emotes/-dance        .          .          .                .                .
        2       .          .          dance-emotes/-dance+bow    .          .          bow/.            bow/.            .
        3       .          .          dance-emotes/-dance+pistol .          .          pistol/.         pistol/.         .
        wheel   .          .          .                          .          .          .                bow/pistol       .
        X       .          .          .                          .          .          bare/.           bare/.           .
        G       .          .          .                          .          .          bat/smoke        bat/smoke        .
        H       .          .          .                          .          .          heal/.           heal/.           .
        5       .          .          .                          .          .          soda/bandage     soda/bandage     .
        Q       .          .          .                          .          .          skill/!active    !skill           .
        middle  .          .          .                          .          .          .                mark             .
        T       .          .          .                          .          .          .                phrases~         .
        Enter   chat/-chat chat/-chat chat/-chat                 -chat/chat -menu/chat chat/-chat       chat/-chat       chat/-chat
        V       talk~      talk~      talk~                      .          .          talk~            talk~            talk~
        J       .          .          -emotes/emotes             .          .          emotes/-emotes   emotes/-emotes   .
        J,1     .          .          ./dance                    .          .          dance/.          dance/.          .
        U       .          .          .                          .          .          .                .                .
        6+Y+N   .          .          .                          .          .          .                .                .
        Tab     -bag/bag   .          .                          .          .          bag/-bag         bag/-bag         .
        M       .          -map/map   .                          .          .          map/-map         map/-map         map/-map
        Alt     pointer~   pointer~   pointer~                   .          .          .                pointer~         pointer~
        `       .          .          .                          .          .          -pointer/pointer pointer/-pointer .
        Escape  -bag/menu  -map/menu  -emotes/menu               -chat/menu -menu/menu -pointer/menu    menu/-menu       menu/-menu
        F       .          .          .                          .          .          take             -ride/.          .
        """;

    /// <summary>
    /// A helper can walk, look, mark and use the screens without leaving his mate, while jumping,
    /// firing or changing the weapon ends the rescue. Shift+W is run~/run~-rescue, so there it is
    /// only the second press that ends it. X is -rescue/bare, like a bandage broken off: one press
    /// to stop, another to empty his hands. The columns down and helped are alike in every row, so
    /// a change to one probably concerns the other. The dead man moves only his view, with A and D,
    /// and Tab shows him a profile in place of the bag.
    /// </summary>
    const string Mates = """
        -        helps                 down             helped           dead
        W        walk~                 walk~            walk~            .
        S        walk~                 walk~            walk~            .
        A        walk~                 walk~            walk~            friend/mate
        D        walk~                 walk~            walk~            friend/mate
        Shift+W  run~/run~-rescue      walk~            walk~            .
        =        run-rescue/-run       walk/-walk       walk/-walk       .
        Space    jump-rescue/flip      .                .                .
        C        crouch-rescue/stand   .                .                .
        Z        lie-rescue/stand      .                .                .
        E        look~                 look~            look~            .
        left     fire-rescue/fire      .                .                .
        right    .                     .                .                .
        R        .                     .                .                .
        B        .                     .                .                .
        1        -rescue/.             .                .                .
        2        -rescue+bow/.         .                .                .
        3        -rescue+pistol/.      .                .                .
        wheel    -rescue+bow/pistol    .                .                .
        X        -rescue/bare          .                .                .
        G        -rescue+bat/smoke     .                .                .
        H        heal/.                .                .                .
        5        soda/bandage          .                .                .
        Q        -rescue+skill/!active .                .                .
        middle   mark                  mark             mark             .
        T        phrases~              phrases~         phrases~         .
        Enter    chat/-chat            chat/-chat       chat/-chat       chat/-chat
        V        talk~                 talk~            talk~            talk~
        J        emotes/-emotes        .                .                .
        J,1      dance/.               .                .                .
        U        .                     .                .                .
        6+Y+N    .                     .                .                .
        Tab      bag/-bag              .                .                profile/-profile
        M        map/-map              map/-map         map/-map         map/-map
        Alt      pointer~              pointer~         pointer~         pointer~
        `        pointer/-pointer      pointer/-pointer pointer/-pointer .
        Escape   menu/-menu            menu/-menu       menu/-menu       menu/-menu
        F        .                     .                .                .
        """;

    /// <summary>
    /// On the deck he moves as on foot but has no weapon: the left button strikes, the keys for
    /// weapons and items are dead, and he can neither crouch nor lie down. This is the only table
    /// with question marks, and the only one in which U does anything. Aboard, F is jump/wings: the
    /// first press takes him out and the second, already in the air, opens the wings. When he
    /// glides, the keys for walking are left out because they steer, and a mark is refused with a
    /// reason, while chat, map, pointer and menu work as before.
    /// </summary>
    const string Flight = """
        -        deck             aboard           glides
        W        walk~            .                ?
        S        walk~            .                ?
        A        walk~            .                ?
        D        walk~            .                ?
        Shift+W  run~             .                ?
        =        run/-run         .                .
        Space    jump/flip        ?                .
        C        .                .                .
        Z        .                .                .
        E        look~            look~            look~
        left     hit/.            .                .
        right    .                .                .
        R        .                .                .
        B        .                .                .
        1        .                .                .
        2        .                .                .
        3        .                .                .
        wheel    .                .                .
        X        .                .                .
        G        .                .                .
        H        .                .                .
        5        .                .                .
        Q        .                .                .
        middle   mark             mark             !mark
        T        phrases~         phrases~         phrases~
        Enter    chat/-chat       chat/-chat       chat/-chat
        V        talk~            talk~            talk~
        J        emotes/-emotes   .                .
        J,1      ?                .                .
        U        ask              ask              .
        6+Y+N    .                .                .
        Tab      bag/-bag         .                .
        M        map/-map         map/-map         map/-map
        Alt      pointer~         pointer~         pointer~
        `        pointer/-pointer pointer/-pointer pointer/-pointer
        Escape   menu/-menu       menu/-menu       menu/-menu
        F        .                jump/wings       .
        """;
}
